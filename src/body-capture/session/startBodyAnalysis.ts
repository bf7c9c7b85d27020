import { type BodyPhotoApi } from './bodyPhotoApi';
import { type BodyPhotoAnalysis } from './bodyPhotoRecords';

/** Starts an analysis, or one that failed again; a start whose reply got lost counts as well. */
export async function startBodyAnalysis(api: BodyPhotoApi, id: string, isRetry = false): Promise<BodyPhotoAnalysis> {
  try {
    return await (isRetry ? api.retryAnalysis(id) : api.startAnalysis(id));
  } catch (error) {
    const found = await api.getAnalysis(id).catch(() => null);
    if (found && found.status !== 'failed') return found;
    throw error;
  }
}
