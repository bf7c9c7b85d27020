/*
 * Starts the design and right-to-left setup on load, before the gallery's screens render.
 */
import { Stack } from 'expo-router';
import { configureKorvantaRtl } from '@/design/text/direction';
import { startDesign } from '@/design/startDesign';

startDesign();
configureKorvantaRtl();

export default function GalleryLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
