/*
 * Builds the app for the browser with the gallery's routes as its routes.
 */
import { ensureBrowserBuild } from '../../scripts/browserBuild.mjs';

export function ensureGalleryBuild() {
  return ensureBrowserBuild({
    name: 'gallery',
    extraInputs: ['e2e/gallery'],
    environment: { KORVANTA_ROUTES: './e2e/gallery/routes' },
  });
}
