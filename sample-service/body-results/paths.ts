/*
 * Registers no routes: the function ignores its context and does nothing.
 */
import { type Subject } from '../serviceContext';

export const bodyResultPaths: Subject = () => {};
