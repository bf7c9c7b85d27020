import { ensureBrowserBuild } from '../../scripts/browserBuild.mjs';

/** Builds the component gallery and returns its folder. */
export function ensureGalleryBuild() {
  return ensureBrowserBuild({
    name: 'gallery',
    extraInputs: ['e2e/gallery'],
    environment: { KORVANTA_ROUTES: './e2e/gallery/routes' },
  });
}
