import { type BodyMeasurementSnapshot, type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { sessionDate } from '../sessionDate';

export type ProgressStripPoint = {
  id: string;
  date: string;
  isCurrent: boolean;
  /** In percent. */
  bodyFat: number | null;
  /** In kilograms. */
  weight: number | null;
};

const SHOWN_SCANS = 4;

const oneDecimal = (value: number) => Math.round(value * 10) / 10;

/** The relative fat mass (RFM), which estimates body fat in percent from height, waist and sex. */
function estimatedBodyFat({ height_cm, waist_circumference_cm, sex }: BodyMeasurementSnapshot): number | null {
  if (!(height_cm > 0) || !(waist_circumference_cm > 0)) return null;
  const estimate = (sex === 'male' ? 64 : 76) - (20 * height_cm) / waist_circumference_cm;
  return estimate > 2 && estimate < 80 ? oneDecimal(estimate) : null;
}

/** The latest scans with measurements, oldest first. */
export function progressStripPoints(
  items: readonly BodyProgressTimelineItem[],
  currentSessionId?: string,
): ProgressStripPoint[] {
  return items
    .flatMap(({ session, snapshot, analysis }) => {
      if (session.submitted_at === null || !snapshot) return [];
      const measured = analysis?.experience_result?.body_composition.estimated_body_fat_percent;
      return {
        id: session.id,
        date: sessionDate(session.submitted_at),
        isCurrent: session.id === currentSessionId,
        bodyFat: measured ?? estimatedBodyFat(snapshot),
        weight: snapshot.weight_kg ?? null,
      };
    })
    .slice(0, SHOWN_SCANS)
    .reverse();
}

/** The change from the oldest to the newest scan, rounded to one decimal. */
export function progressStripChange(
  points: readonly ProgressStripPoint[],
  figure: 'bodyFat' | 'weight',
): number | null {
  const [first, last] = [points[0]?.[figure], points.at(-1)?.[figure]];
  return typeof first === 'number' && typeof last === 'number' ? oneDecimal(last - first) : null;
}
