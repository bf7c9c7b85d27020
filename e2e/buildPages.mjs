import { ensureBrowserBuild } from '../scripts/browserBuild.mjs';
import { ensureGalleryBuild } from './gallery/build.mjs';

/** The tests always see the code as it is now. */
export default function buildPages() {
  ensureBrowserBuild();
  ensureGalleryBuild();
}
