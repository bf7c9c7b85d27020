import { type Deed } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '../useCheckedWrite';
import { photoErrorMessage } from './photoEstimatePresentation';

const options = { subject: 'photo estimate', tell: (error: unknown) => ({ message: photoErrorMessage(error) }) };

/** Changes a photo's estimate. All that can be pressed on it takes turns. */
export const usePhotoWrite = <Input = void, Reply = unknown>(deedFor: (input: Input) => Deed<Reply> | string) =>
  useCheckedWrite(deedFor, options);
