/*
 * Shows why an answer to the coach's proposal failed, with its own fallback text.
 */
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { type ProposalAnswers } from './reviewQueries';

export const AnswerFailure = ({ outcome }: Pick<ProposalAnswers, 'outcome'>) => (
  <WriteFailure compact fallback="ثبت پاسخ به پیشنهاد مربی انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
);
