import { type CSSProperties } from 'react';

const picture: string = require('../../../assets/landing/pic_land.jpg');

/** Decoded asynchronously, so that the text on top doesn't wait for it. */
export function LandingPicture() {
  return <img alt="" decoding="async" src={picture} style={FILLING} />;
}

const FILLING: CSSProperties = {
  height: '100%',
  inset: 0,
  // Fades out the lower end, so that the text on it is readable: in a wide window, the image is light there.
  maskImage: 'linear-gradient(#000 70%, transparent 92%)',
  objectFit: 'cover',
  // Keeps the heads in view when a wide window crops the image at the top and bottom.
  objectPosition: '50% 25%',
  position: 'absolute',
  width: '100%',
};
