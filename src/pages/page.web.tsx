import { type ComponentType, useEffect, useState } from 'react';
import { type FeaturePages } from './page';

let pages: FeaturePages | undefined;
let underway: Promise<void> | undefined;

function load(): Promise<void> {
  underway ??= import('./featurePages')
    .then((loaded) => {
      pages = loaded;
    })
    .finally(() => {
      underway = undefined;
    });
  return underway;
}

/** Loads all pages once the browser is idle, so that they open without delay, even while the service is unreachable. */
export function loadPagesAhead(): void {
  const start = () => void load().catch(() => undefined);
  if ('requestIdleCallback' in globalThis) requestIdleCallback(start, { timeout: 3000 });
  else setTimeout(start, 1000);
}

export const page = <Name extends keyof FeaturePages>(name: Name): FeaturePages[Name] =>
  function Page(props: object) {
    const [isLoaded, setIsLoaded] = useState(pages !== undefined);
    const [failure, setFailure] = useState<unknown>(null);
    useEffect(() => {
      if (!isLoaded) load().then(() => setIsLoaded(true), setFailure);
    }, [isLoaded]);
    // The route's error boundary shows the failure and offers a retry.
    if (failure) throw failure;
    if (!isLoaded || !pages) return null;
    const Screen = pages[name] as ComponentType<object>;
    return <Screen {...props} />;
  } as FeaturePages[Name];
