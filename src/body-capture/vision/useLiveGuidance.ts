import { useState } from 'react';
import { type GhostSideProfile } from '../ghost/ghostGeometry';
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { type RawBodyVisionResult } from './bodyVisionResult';
import { type LiveWarning, liveWarningsFromValidation, validateNativeBodyVisionResult } from './liveWarnings';

type Guidance = { subject: string; status: 'loading' | 'available'; warnings: LiveWarning[] };

type LiveGuidanceOptions = {
  view: BodyPhotoView;
  sideProfile: GhostSideProfile;
  ghostScale: number;
  /** When `subject` changes, the hints for the previous camera image disappear. */
  subject: string;
};

/** Live hints for a better photo while the camera is open. They never block taking one. */
export function useLiveGuidance({ subject, ...options }: LiveGuidanceOptions) {
  const nothing: Guidance = { subject, status: 'loading', warnings: [] };
  const [latest, setLatest] = useState(nothing);
  const { status, warnings } = latest.subject === subject ? latest : nothing;
  return {
    status,
    warnings,
    onNativeResult(result: RawBodyVisionResult) {
      try {
        const { validation } = validateNativeBodyVisionResult(result, options);
        setLatest({ subject, status: 'available', warnings: liveWarningsFromValidation(validation) });
      } catch {
        setLatest(nothing);
      }
    },
    onNativeError: () => setLatest(nothing),
  };
}
