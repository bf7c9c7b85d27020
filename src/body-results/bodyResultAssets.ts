/*
 * Holds the body pictures by sex and view, in one set for the map and one for other components.
 * The paths are written out in full because the bundler resolves `require` calls before the app
 * runs.
 */
import { type ImageSourcePropType } from 'react-native';

/**
 * Both sexes and each view in `View` are required. There is no neutral entry, so a `BodyMapSex`
 * has to go through `drawnSex` first.
 */
type Pictures<View extends string> = Record<'female' | 'male', Record<View, ImageSourcePropType>>;

/** The body map shows the images in `map` behind its outlines. All other components use those in `overview`. */
export const bodyResultAssets: { map: Pictures<'front' | 'back'>; overview: Pictures<'front' | 'side' | 'back'> } = {
  map: {
    female: {
      front: require('../../assets/body-analysis/web/female-front.jpg'),
      back: require('../../assets/body-analysis/web/female-map-back.jpg'),
    },
    male: {
      front: require('../../assets/body-analysis/web/male-front.jpg'),
      back: require('../../assets/body-analysis/web/male-map-back.jpg'),
    },
  },
  overview: {
    female: {
      front: require('../../assets/body-analysis/web/female-hero.png'),
      side: require('../../assets/body-analysis/web/female-side.png'),
      back: require('../../assets/body-analysis/web/female-back.png'),
    },
    male: {
      front: require('../../assets/body-analysis/web/male-hero.png'),
      side: require('../../assets/body-analysis/web/male-side.png'),
      back: require('../../assets/body-analysis/web/male-back.png'),
    },
  },
};
