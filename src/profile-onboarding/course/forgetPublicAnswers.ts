import { deleteSecret } from '@/platform/secureStore';
import { publicDraftName } from './publicDraftName';

/** An account that needs no more answers leaves none behind on the phone. */
export const forgetPublicAnswers = (userId: string): Promise<void> => deleteSecret(publicDraftName(userId));
