/*
 * Collects what is needed to draw the silhouette for one view. The image's calibration is passed
 * on as it is, while the scale is clamped first and then used for the privacy line too, so both
 * stay in step. The line already includes scale and mirroring, so a caller must not apply them to
 * it again.
 */
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import {
  ghostAssetCalibrationForView,
  type GhostAssetCalibration,
  type GhostPrivacyLine,
  ghostPrivacyLineGeometry,
  type GhostSideProfile,
  type GhostVariant,
} from './ghostGeometry';
import { clampGhostScale } from './ghostScale';

export type GhostOverlayLayout = {
  assetCalibration: GhostAssetCalibration;
  mirrored: boolean;
  privacyLine: GhostPrivacyLine;
  scale: number;
  view: BodyPhotoView;
};

export const resolveGhostOverlayVariant = (sex: string | null | undefined): GhostVariant =>
  sex === 'male' || sex === 'female' ? sex : 'neutral';

export const bodyPhotoPrivacyLine = (
  view: BodyPhotoView,
  ghostScale = 1,
  mirrored = false,
  variant: GhostVariant = 'male',
): GhostPrivacyLine => ghostPrivacyLineGeometry(view, clampGhostScale(ghostScale), mirrored, variant);

export function getGhostOverlayLayout(
  view: BodyPhotoView,
  ghostScale = 1,
  sideProfile: GhostSideProfile = 'right',
  variant: GhostVariant = 'male',
): GhostOverlayLayout {
  const scale = clampGhostScale(ghostScale);
  // The same condition as in `getGhostGeometry`; if they differed, the picture and its zones would
  // face opposite ways.
  const mirrored = view === 'side' && sideProfile === 'left';
  return {
    assetCalibration: ghostAssetCalibrationForView(view, variant),
    mirrored,
    privacyLine: bodyPhotoPrivacyLine(view, scale, mirrored, variant),
    scale,
    view,
  };
}
