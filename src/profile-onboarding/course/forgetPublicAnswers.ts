import { deleteSecret } from '@/platform/secureStore';
import { publicDraftName } from './publicDraftName';

/** Deletes the public questionnaire's answers once the account needs no more of them. */
export const forgetPublicAnswers = (userId: string): Promise<void> => deleteSecret(publicDraftName(userId));
