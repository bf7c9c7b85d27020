import { ensureBrowserBuild } from '../scripts/browserBuild.mjs';
import { ensureGalleryBuild } from './gallery/build.mjs';

/** Rebuilds outdated pages, so that the tests always run the current code. */
export default function buildPages() {
  ensureBrowserBuild();
  ensureGalleryBuild();
}
