import { type ComponentType } from 'react';
import * as featurePages from './featurePages';

export type FeaturePages = typeof featurePages;

/** Phones have all code with them. */
export const loadPagesAhead = (): void => undefined;

/** A page of a feature, for its route: its code is loaded when it shows. */
export const page = <Name extends keyof FeaturePages>(name: Name): FeaturePages[Name] =>
  function Page(props: object) {
    // eslint-disable-next-line import/namespace -- the name is one of them
    const Screen = featurePages[name] as ComponentType<object>;
    return <Screen {...props} />;
  } as FeaturePages[Name];
