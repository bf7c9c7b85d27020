import { type Deed } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '../useCheckedWrite';
import { photoErrorMessage } from './photoEstimatePresentation';

const options = { subject: 'photo estimate', tell: (error: unknown) => ({ message: photoErrorMessage(error) }) };

/** A write to a photo's estimate. Only one runs at a time. */
export const usePhotoWrite = <Input = void, Reply = unknown>(deedFor: (input: Input) => Deed<Reply> | string) =>
  useCheckedWrite(deedFor, options);
