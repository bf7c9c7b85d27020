import { type Subject } from '../serviceContext';

export const bodyCapturePaths: Subject = () => {};
