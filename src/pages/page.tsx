import { type ComponentType } from 'react';
import * as featurePages from './featurePages';

export type FeaturePages = typeof featurePages;

/** Does nothing: on a phone, all code is in the app's bundle. */
export const loadPagesAhead = (): void => undefined;

/** Creates the component of a route. The module of the screen is only evaluated when the component renders. */
export const page = <Name extends keyof FeaturePages>(name: Name): FeaturePages[Name] =>
  function Page(props: object) {
    // eslint-disable-next-line import/namespace -- the type of `name` allows only existing pages
    const Screen = featurePages[name] as ComponentType<object>;
    return <Screen {...props} />;
  } as FeaturePages[Name];
