import { documentFiles } from '@/platform/files';
import { type DownloadedFile } from '../transport/downloadedFile';

export type StoredPlanPdf = {
  byteSize: number;
  fileName: string;
  planId: string;
  /** Can be passed to `openUrl`. */
  uri: string;
};

type PlanKind = {
  /** Relative to the documents directory; one of `planPdfDirectories`. */
  directory: string;
  /** For error messages: "workout" or "nutrition". */
  name: string;
  fileNameOf: (planId: string) => string;
};

export const WORKOUT_PLAN_PDF_DIRECTORY = 'korvanta-workout-plans';
export const NUTRITION_PLAN_PDF_DIRECTORY = 'korvanta-nutrition-plans';
const planPdfDirectories = [WORKOUT_PLAN_PDF_DIRECTORY, NUTRITION_PLAN_PDF_DIRECTORY];

/** The user whose PDFs are kept: null when signed out, undefined before the first `clearOtherUsersPlanPdfs`. */
let keptUserId: string | null | undefined;

/** Stores the PDFs of one user's plans until they are removed or the user signs out. */
export class PlanPdfStore {
  constructor(
    private readonly kind: PlanKind,
    private readonly userId: string,
  ) {}

  async get(planId: string): Promise<StoredPlanPdf | null> {
    const file = await documentFiles.find(this.pathOf(planId));
    return file?.byteSize ? { ...file, fileName: this.kind.fileNameOf(planId), planId } : null;
  }

  /** Replaces an earlier PDF of the plan. If saving fails, the earlier one stays. */
  async save(planId: string, file: Pick<DownloadedFile, 'bytes' | 'contentType'>): Promise<StoredPlanPdf> {
    this.validatePdf(planId, file);
    this.refuseAfterSignOut();
    const stored = await documentFiles.write(this.pathOf(planId), file.bytes);
    try {
      this.refuseAfterSignOut();
    } catch (error) {
      await this.clear();
      throw error;
    }
    return { ...stored, fileName: this.kind.fileNameOf(planId), planId };
  }

  remove = (planId: string): Promise<void> => documentFiles.remove(this.pathOf(planId));

  /** Removes all PDFs whose ID is `planId`, a hyphen and one more word, except the one of `keptId`. */
  async removeOthers(planId: string, keptId: string): Promise<void> {
    const kept = this.kind.fileNameOf(keptId);
    const plan = this.kind.fileNameOf(planId);
    const names = await documentFiles.list(this.directory());
    const others = names.filter((name) => name.replace(/-\w+\.pdf$/, '.pdf') === plan && name !== kept);
    await Promise.all(others.map((name) => documentFiles.remove(`${this.directory()}/${name}`)));
  }

  clear = (): Promise<void> => documentFiles.remove(this.directory());

  private directory = () => `${this.kind.directory}/${encodeURIComponent(this.userId)}`;

  private pathOf = (planId: string) => `${this.directory()}/${this.kind.fileNameOf(planId)}`;

  private refuseAfterSignOut() {
    if (keptUserId !== undefined && keptUserId !== this.userId) throw new Error('The user of this PDF has signed out');
  }

  private validatePdf(planId: string, { bytes, contentType }: Pick<DownloadedFile, 'bytes' | 'contentType'>) {
    const { name } = this.kind;
    const title = name.charAt(0).toUpperCase() + name.slice(1);
    if (!planId.trim()) throw new TypeError(`A ${name} plan id is required`);
    if (bytes.length === 0) throw new TypeError(`${title} plan PDF cannot be empty`);
    const mediaType = contentType?.split(';')[0]?.trim().toLowerCase();
    const isPdf = String.fromCharCode(...bytes.subarray(0, 4)) === '%PDF';
    if (!isPdf || (mediaType !== undefined && mediaType !== 'application/pdf')) {
      throw new TypeError(`${title} plan download is not a PDF`);
    }
  }
}

/**
 * Removes the PDFs of every user except `userId`; null removes them all. Downloads that are still running for the
 * removed users then fail to save.
 */
export async function clearOtherUsersPlanPdfs(userId: string | null): Promise<void> {
  keptUserId = userId;
  const kept = userId === null ? null : encodeURIComponent(userId);
  for (const directory of planPdfDirectories) {
    const folders = await documentFiles.list(directory);
    await Promise.all(
      folders.filter((folder) => folder !== kept).map((folder) => documentFiles.remove(`${directory}/${folder}`)),
    );
  }
}
