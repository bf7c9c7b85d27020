/*
 * Fills its container with a decorative landing picture, which screen readers skip and which
 * appears without a fade.
 */
import { Image, StyleSheet } from 'react-native';

const picture = require('../../../assets/landing/pic_land.jpg');

export function LandingPicture() {
  return (
    <Image accessible={false} aria-hidden fadeDuration={0} resizeMode="cover" source={picture} style={styles.picture} />
  );
}

const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
});
