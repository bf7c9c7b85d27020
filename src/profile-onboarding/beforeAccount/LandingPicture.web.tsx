import { type CSSProperties } from 'react';

const picture: string = require('../../../assets/landing/pic_land.jpg');

/** Decoded aside: the words on it show without waiting for it. */
export function LandingPicture() {
  return <img alt="" decoding="async" src={picture} style={FILLING} />;
}

const FILLING: CSSProperties = { height: '100%', inset: 0, objectFit: 'cover', position: 'absolute', width: '100%' };
