/*
 * Maps the coach's reviews to rows of the shared `DeskQueue`: each item becomes a member, one
 * instant, lines of facts, a status label and the text of its action. It keeps no state of its
 * own, and hands the desk on as it is.
 */
import { Text } from 'react-native';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { dottedFacts } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { DeskQueue } from '../desk/DeskQueue';
import { humanize } from '../profileSummary/summaryFacts';
import { CoachStatusLabel } from './CoachStatusLabel';
import { type CoachDesk } from './useCoachDesk';

export const CoachQueue = ({ desk }: { desk: CoachDesk }) => (
  <DeskQueue
    audience="coach"
    caseOf={(item) => {
      // In the approved queue the instant is the approval time, and otherwise the creation time. A
      // review created on Monday and approved on Wednesday has Wednesday there, but Monday in the
      // other queues. An approved item without `approved_at` falls back to `created_at`.
      const { id, status, member_display_name, fitness_goal, experience_level, created_at, approved_at } = item;
      return {
        id,
        item,
        member: member_display_name,
        instant: (desk.view === 'approved' && approved_at) || created_at,
        facts: (
          <>
            <Text style={textStyles.text}>{dottedFacts([humanize(fitness_goal), humanize(experience_level)])}</Text>
            {created_at && <Text style={textStyles.label}>{`ارسال‌شده: ${formatTehranDateTime(created_at)}`}</Text>}
            {approved_at && <Text style={textStyles.label}>{`تاریخ تأیید: ${formatTehranDateTime(approved_at)}`}</Text>}
          </>
        ),
        state: <CoachStatusLabel status={status} />,
        action: status === 'pending' ? 'شروع بازبینی' : 'مشاهده پرونده',
      };
    }}
    desk={desk}
    notRefreshedMessage="فهرست نمایش‌داده‌شده آخرین دادهٔ دریافت‌شده است."
    offlineMessage="صف بازبینی در این حالت آفلاین در دسترس نیست."
  />
);
