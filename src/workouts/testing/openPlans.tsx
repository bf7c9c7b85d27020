import { fireEvent, screen, within } from '@testing-library/react-native';
import { DOUBLE_PRESS } from '@/design/doublePress';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { createSampleService } from '../../../sample-service/sampleService';
import { serviceCalls } from '../../../sample-service/testing/serviceCalls';
import { WorkoutPlansScreen } from '../plans/WorkoutPlansScreen';

export const GENERATE = '/api/v1/workout-plans/generate';
export const CYCLE = '/api/v1/workout-cycles';
export const TODAY = '/api/v1/program-timeline/today?timezone=Asia/Tehran';

const DAY = 24 * 60 * 60 * 1000;

type Person = 'training' | 'both' | 'waiting' | 'finishing' | 'newcomer';

type Visit = {
  link?: { planId?: string; cycleId?: string };
  /** How many days the service's clock moves on after the sample data is created. */
  daysLater?: number;
  /** Requests made elsewhere before the page opens. */
  before?: (call: ReturnType<typeof serviceCalls>['call']) => Promise<unknown>;
  faults?: Fault[];
};

export async function openPlans(as: Person, { link = {}, daysLater = 0, before, faults }: Visit = {}) {
  let later = 0;
  const service = createSampleService({ log: () => {}, now: () => Date.now() + later });
  later = daysLater * DAY;
  await before?.(serviceCalls(service).call);
  const page = <WorkoutPlansScreen cycleId={link.cycleId ?? null} planId={link.planId ?? null} />;
  const app = await openScreen(page, { as, service, faults });

  return {
    ...app,
    /** The writes that the page has sent so far. */
    sent: (path: string) => app.requests.filter((request) => request.method !== 'GET' && request.path.startsWith(path)),
    async choose(answer: string, question: string) {
      fireEvent.press(within(screen.getByLabelText(question)).getByRole(/^(radio|button)$/, { name: answer }));
      await app.wait();
    },
    /** Chooses a reason and an alternative for the first exercise, but no duration. Returns the alternative's name. */
    async chooseAlternative(): Promise<string> {
      await app.press('حرکت جایگزین');
      await app.press('تجهیزاتش را ندارم');
      await app.wait(DOUBLE_PRESS);
      const alternative = within(screen.getByLabelText('حرکت‌های جایگزین امن')).getAllByRole('button')[0]!;
      const name = alternative.props.accessibilityLabel;
      fireEvent.press(alternative);
      await app.wait(DOUBLE_PRESS);
      return name;
    },
  };
}
