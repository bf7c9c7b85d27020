import { type CSSProperties } from 'react';

const picture: string = require('../../../assets/landing/pic_land.jpg');

/** Decoded aside: the words on it show without waiting for it. */
export function LandingPicture() {
  return <img alt="" decoding="async" src={picture} style={FILLING} />;
}

const FILLING: CSSProperties = {
  height: '100%',
  inset: 0,
  // What a wide window shows behind the words is light.
  maskImage: 'linear-gradient(#000 70%, transparent 92%)',
  objectFit: 'cover',
  // A wide window cuts off what is above and below; the heads are in the upper half.
  objectPosition: '50% 25%',
  position: 'absolute',
  width: '100%',
};
