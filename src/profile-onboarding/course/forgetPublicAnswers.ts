import { deleteSecret } from '@/platform/secureStore';
import { publicDraftName } from './publicDraftName';

/** Deletes the public questionnaire's answers that the phone has stored for this account. */
export const forgetPublicAnswers = (userId: string): Promise<void> => deleteSecret(publicDraftName(userId));
