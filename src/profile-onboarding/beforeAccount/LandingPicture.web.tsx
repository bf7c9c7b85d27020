import { type CSSProperties } from 'react';
import { useWindowDimensions } from 'react-native';

const picture: string = require('../../../assets/landing/pic_land.jpg');

/** Decoded asynchronously, so that the text on top doesn't wait for it. */
export function LandingPicture() {
  const { height, width } = useWindowDimensions();
  const isPortrait = width / height <= 3 / 4;
  return <img alt="" decoding="async" src={picture} style={isPortrait ? FILLING : KEEPING_HEADS} />;
}

const FILLING: CSSProperties = {
  height: '100%',
  inset: 0,
  // Fades out the lower end, so that the text on it is readable: in a wide window, the image is light there.
  maskImage: 'linear-gradient(#000 70%, transparent 92%)',
  objectFit: 'cover',
  position: 'absolute',
  width: '100%',
};

// A wide window crops the image at the top and bottom.
const KEEPING_HEADS: CSSProperties = { ...FILLING, objectPosition: '50% 25%' };
