import { type Write } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { photoErrorMessage } from './photoEstimatePresentation';

const options = { subject: 'photo estimate', tell: (error: unknown) => ({ message: photoErrorMessage(error) }) };

/** A write to a photo's estimate. On one page, only one such write runs at a time. */
export const usePhotoWrite = <Input = void, Reply = unknown>(writeFor: (input: Input) => Write<Reply> | string) =>
  useCheckedWrite(writeFor, options);
