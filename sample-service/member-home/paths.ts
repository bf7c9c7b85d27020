import { type Subject } from '../serviceContext';

export const memberHomePaths: Subject = () => {};
