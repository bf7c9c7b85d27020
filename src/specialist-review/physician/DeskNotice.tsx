import { Notice } from '@/design';
import { type PhysicianDesk } from './usePhysicianDesk';

type DeskNoticeProps = Pick<PhysicianDesk, 'notice'> & { place?: string };

/** What the latest operation came to, if this is the place to say it. */
export const DeskNotice = ({ notice, place }: DeskNoticeProps) =>
  notice && notice.place === place ? (
    <Notice compact={place !== undefined} message={notice.text} variant={notice.kind} />
  ) : null;
