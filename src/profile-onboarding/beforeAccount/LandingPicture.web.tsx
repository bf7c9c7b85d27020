import { type CSSProperties } from 'react';

const picture: string = require('../../../assets/landing/pic_land.jpg');

/** Decoded asynchronously, so that the text on top doesn't wait for it. */
export function LandingPicture() {
  return <img alt="" decoding="async" src={picture} style={FILLING} />;
}

const FILLING: CSSProperties = {
  height: '100%',
  inset: 0,
  // In a wide window, the part of the image behind the text is light, so it fades out.
  maskImage: 'linear-gradient(#000 70%, transparent 92%)',
  objectFit: 'cover',
  // A wide window crops the image at the top and bottom; this keeps the heads in view, which are in the upper half.
  objectPosition: '50% 25%',
  position: 'absolute',
  width: '100%',
};
