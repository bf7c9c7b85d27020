import { DeedFailure } from '@/shell/queries/DeedFailure';
import { type ProposalAnswers } from './reviewQueries';

export const AnswerFailure = ({ outcome }: Pick<ProposalAnswers, 'outcome'>) => (
  <DeedFailure
    compact
    context="workout"
    fallback="ثبت پاسخ به پیشنهاد مربی انجام نشد؛ دوباره تلاش کن."
    outcome={outcome}
  />
);
