import { DeedFailure } from '../DeedFailure';
import { type ProposalAnswers } from './reviewQueries';

export const AnswerFailure = ({ outcome }: Pick<ProposalAnswers, 'outcome'>) => (
  <DeedFailure fallback="ثبت پاسخ به پیشنهاد مربی انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
);
