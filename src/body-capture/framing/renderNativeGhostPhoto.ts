import { composeJpeg } from '@/platform/pictureComposer';
import { type GhostVariant } from '../ghost/ghostGeometry';
import { type BodyPhotoView, type PreparedBodyPhoto } from '../session/bodyPhotoRecords';
import { type GhostPhotoTransform } from './photoTransform';
import { createGhostPhotoRenderPlan, cutsThePhoto, type GhostPhotoRenderPlan } from './renderPlan';

export type GhostPhotoRenderRequest = {
  uri: string;
  view: BodyPhotoView;
  transform: GhostPhotoTransform;
  ghostScale?: number;
  ghostVariant?: GhostVariant;
  source: PreparedBodyPhoto['source'];
};

/** At most a corner of the photo is above the privacy line, so the crop wouldn't remove the face. */
export class UncutPhotoError extends Error {
  override readonly name = 'UncutPhotoError';
}

/** The photo can't be read or rendered. */
export class UndrawnPhotoError extends Error {
  override readonly name = 'UndrawnPhotoError';
}

/** Fills the canvas where the photo doesn't cover it. */
const BACKGROUND = [160, 163, 161] as const;

/** Renders the framed photo into a new JPEG, whose file belongs to the caller. */
export async function renderNativeGhostPhoto(request: GhostPhotoRenderRequest): Promise<PreparedBodyPhoto> {
  const { transform, view, ghostScale, ghostVariant, source } = request;
  let plan: GhostPhotoRenderPlan | null = null;
  const uri = await composeJpeg(request.uri, ({ width, height }) => {
    plan = createGhostPhotoRenderPlan(width, height, transform, view, ghostScale, ghostVariant);
    // A photo from behind shows no face, so nothing has to be cut off.
    if (view !== 'back' && !cutsThePhoto(plan)) throw new UncutPhotoError('The privacy line cuts nothing off');
    const { draw } = plan;
    return {
      canvas: { width: plan.canvasWidth, height: plan.canvasHeight },
      background: BACKGROUND,
      center: { x: draw.translateX, y: draw.translateY },
      scale: draw.scale,
      rotation: (draw.rotationRadians * 180) / Math.PI,
      quality: 0.92,
    };
  }).catch((error: unknown) => {
    throw error instanceof UncutPhotoError
      ? error
      : new UndrawnPhotoError('The photo could not be cut', { cause: error });
  });
  const { canvasWidth, canvasHeight } = plan!;
  return { uri, width: canvasWidth, height: canvasHeight, mimeType: 'image/jpeg', privacyCropApplied: true, source };
}
