/*
 * Lets three devices of two specialists work through one queue while many requests fail, and
 * checks that no note disappears unnoticed. Each page runs workThrough, which records after every
 * try whether the screen reported success and whether the text was still in its field. When the
 * connection works again, textsOfMembers collects what the members can read, and the two are
 * compared. The sample reviews are changed in place before the tests and restored afterwards,
 * because they are shared objects.
 */
import { type Page } from '@playwright/test';
import { lives } from '../../sample-service/lives/lives';
import { queueMembers } from '../../sample-service/lives/queueMembers';
import { samplePassword } from '../../sample-service/people';
import { expect, type SamplePersonKey, test } from '../app';

/** The number of cases that each device claims. */
const CASES = Number(process.env.CASES ?? 2);
/**
 * Limits both the tries to open a case and the tries to send one decision.
 */
const MOST_TRIES = 12;
/** For slow responses: three devices share the machine, and failed reads are retried after a delay. */
const patiently = { timeout: 30_000 };

/**
 * The words and paths in which the two kinds of desk differ, so that the same steps can run on
 * both.
 */
type Desk = {
  path: string;
  open: string;
  /**
   * The names of the sections for writing and for deciding. It is null where the field and the
   * button are in the same view.
   */
  sections: { words: string; decision: string } | null;
  field: string;
  decide: string;
  done: string;
  /**
   * One entry for each device. The first two devices share an account, so the test covers both a
   * colleague and the same person on another device.
   */
  people: SamplePersonKey[];
  /** The path under which members read the decision. */
  answers: string;
};

const desks: Record<string, Desk> = {
  coaches: {
    path: '/coach',
    open: 'شروع بازبینی',
    sections: null,
    field: 'توضیح اصلاحات الزامی برای رد',
    decide: 'برگشت برای اصلاح',
    done: 'برنامه برای اصلاح برگشت داده شد.',
    people: ['coach', 'coach', 'secondCoach'],
    answers: '/workout-plans/history',
  },
  physicians: {
    path: '/physician',
    open: 'شروع بررسی',
    sections: { words: 'یادداشت‌ها', decision: 'بررسی برنامه' },
    field: 'یادداشت قابل مشاهده برای کاربر',
    decide: 'درخواست تغییر',
    done: 'تصمیم پزشک ثبت شد.',
    people: ['physician', 'physician', 'secondPhysician'],
    answers: '/notifications/inbox',
  },
};

/**
 * Rejects with a TypeError, as fetch does when the network fails. Used directly, it loses the
 * request. After serve(), it loses only the reply, so the service may already have stored the
 * change.
 */
const broken = () => Promise.reject(new TypeError('The connection was dropped.'));

/** The ways in which a request can fail. The first three never reach the service. */
const ways: ((serve: () => Promise<Response>) => Promise<Response>)[] = [
  broken,
  async () => Response.json({ code: 'SERVICE_UNAVAILABLE', message: 'Restarting.' }, { status: 503 }),
  async () => Response.json({ result: 'ok' }),
  (serve) => serve().then(broken),
  async (serve) => new Response((await (await serve()).text()).slice(0, 20)),
];

type Service = { fetch: (request: Request) => Promise<Response> };

/** Makes every second request to an endpoint fail, each time in another way, until all ways have been used. */
function failInEveryWay(service: Service, isMeant: (path: string) => boolean) {
  const serve = service.fetch;
  // The counts are shared by all three devices, so a failure hits whichever device happens to send
  // the request in question.
  const times = new Map<string, number>();
  service.fetch = (request) => {
    const { pathname } = new URL(request.url);
    if (!isMeant(pathname)) return serve(request);
    // Removes ids of 36 characters (8, a hyphen and 27 more), so that claims of different cases
    // count as the same kind of request.
    const kind = `${request.method} ${pathname.replace(/[0-9a-f]{8}-[0-9a-f-]{27}/g, '')}`;
    const time = times.get(kind) ?? 0;
    times.set(kind, time + 1);
    // The requests counted 0, 2, 4, 6 and 8 fail in the ways 0 to 4, and those between them
    // succeed. From 10 on, the index is past the end of the list, so everything is served.
    const way = time % 2 === 0 ? ways[time / 2] : undefined;
    return way ? way(() => serve(request)) : serve(request);
  };
  return () => {
    service.fetch = serve;
  };
}

const waiting = { status: 'pending', specialist: null } as const;
/**
 * Collects the review objects themselves, not copies, and skips plans without a review.
 */
const reviews = queueMembers.flatMap(({ workoutPlans, nutritionPlans }) =>
  [...workoutPlans, ...nutritionPlans].flatMap(({ review }) => review ?? []),
);
/**
 * Copied while the file loads, before beforeAll overwrites the status and the specialist. The
 * index links each copy to its original.
 */
const usual = reviews.map((review) => ({ ...review }));
test.beforeAll(() => reviews.forEach((review) => Object.assign(review, waiting)));
test.afterAll(() => reviews.forEach((review, index) => Object.assign(review, usual[index])));

for (const [who, desk] of Object.entries(desks)) {
  test(`no note is lost when two ${who} share a queue on three devices over a bad connection`, async ({
    browser,
    server,
    signInAs,
  }) => {
    // With the default of 2 cases this is 180 seconds.
    test.setTimeout(60_000 + CASES * 60_000);
    const pages = await Promise.all(
      desk.people.map(async (person) => {
        const page = await (await browser.newContext({ baseURL: server.url })).newPage();
        await signInAs(person, page);
        return page;
      }),
    );
    // Starts once all devices are signed in. Only paths of the two review queues are affected, so
    // signing in and the members' reading later aren't disturbed.
    const mend = failInEveryWay(server.service, (path) => /coach\/workout-reviews|nutrition\/physician/.test(path));
    // The devices work at the same time. The index in the device's name keeps their sentences
    // apart, even for two devices of one person.
    const told = (await Promise.all(pages.map((page, index) => workThrough(page, desk, `دستگاه ${index}`)))).flat();
    mend();
    // Guards against an empty success, since without any decision there would be no lies either.
    // With 2 cases, at least 3 of the 6 sentences must be confirmed.
    expect(told.filter(({ isSaidDone }) => isSaidDone).length).toBeGreaterThan(CASES);

    const read = await textsOfMembers(server, desk.answers);
    // A lie is a reported success that no member can read, or a failure after which the sentence
    // is neither with a member nor in its field. A failure whose sentence did arrive is allowed,
    // because the reply may have been lost after saving.
    const lies = told.filter(({ sentence, isSaidDone, isOnDesk }) => {
      const isWithMember = read.includes(sentence);
      return isSaidDone ? !isWithMember : !isWithMember && !isOnDesk;
    });
    // Comparing with an empty list makes a failing test print the lost sentences.
    expect(lies).toEqual([]);
  });
}

type Told = { sentence: string; isSaidDone: boolean; isOnDesk: boolean };

/** Claims cases and sends each back with a unique sentence. */
async function workThrough(page: Page, desk: Desk, device: string): Promise<Told[]> {
  const told: Told[] = [];
  const field = page.getByRole('textbox', { name: desk.field });
  await page.goto(desk.path);
  for (let count = 0; count < CASES; count++) {
    await takeOn(page, desk);
    const sentence = `${device}، جملهٔ ${count}.`;
    // Does nothing on a desk without sections.
    const show = async (section?: string) => section && (await page.getByRole('radio', { name: section }).click());
    await show(desk.sections?.words);
    // Filled once, outside the loop, so every further try depends on the app having kept the text.
    await field.fill(sentence);
    for (let tries = 0; tries < MOST_TRIES; tries++) {
      await show(desk.sections?.decision);
      const button = page.getByRole('button', { name: desk.decide });
      // The decision can no longer be sent, for example because an earlier try went through
      // without the page learning of it.
      if (!(await button.isVisible()) || !(await button.isEnabled())) break;
      await button.click();
      await settled(page);
      // Read before switching sections, since the switch may remove the message.
      const isSaidDone = await page.getByText(desk.done).isVisible();
      await show(desk.sections?.words);
      // The visibility is checked first, because reading the value of a missing field would wait
      // until the timeout.
      told.push({
        sentence,
        isSaidDone,
        isOnDesk: (await field.isVisible()) && (await field.inputValue()) === sentence,
      });
      if (isSaidDone) break;
    }
    // Returns to the queue and selects the waiting cases, where the next round looks for one to
    // claim.
    await page.getByRole('button', { name: /^بازگشت/ }).click();
    await page.getByRole('radio', { name: /^در انتظار/ }).click();
  }
  return told;
}

/** Opens one of the waiting cases. Tries again if another specialist was faster or the queue didn't load. */
async function takeOn(page: Page, { open }: Desk) {
  const isOpen = page.getByText(/^پروندهٔ (برنامه|تغذیه)$/);
  const again = page.getByRole('button', { name: /^(تلاش دوباره|دوباره تلاش کن)$/ });
  const week = page.getByRole('button', { name: /هفته/ });
  const free = page.getByRole('button', { name: open });
  for (let tries = 0; tries < MOST_TRIES; tries++) {
    // Waits for any state that the loop can act on: an open case, a button to try again or a group
    // of the queue.
    await expect(isOpen.or(again).or(week).first()).toBeVisible(patiently);
    if (await isOpen.isVisible()) return;
    // By default, opens a collapsed week group. A button to try again takes precedence, then a
    // case that can be claimed, so groups are only opened while no such case is visible.
    let next = page.getByRole('button', { name: /هفته/, expanded: false });
    if (await again.first().isVisible()) next = again;
    else if (await free.first().isVisible()) next = free;
    // The click fails if the button disappears first, e.g. because the queue has loaded. The loop then tries again.
    await next
      .first()
      .click({ timeout: 2000 })
      .catch(() => {});
    await settled(page);
  }
}

/**
 * Passes as soon as nothing visible is marked as busy, also if nothing ever was.
 */
const settled = (page: Page) => expect(page.locator('[aria-busy=true]:visible')).toHaveCount(0, patiently);

/** Returns everything that the sample members can read at `path`. */
async function textsOfMembers({ url }: { url: string }, path: string): Promise<string> {
  const headers = { 'Content-Type': 'application/json', Origin: url };
  const device = { app_version: '1', device_id: 'asker', device_name: null, platform: 'android' };
  // Signs in as each member in turn of the list, all at the same time. The replies stay raw text,
  // because the caller only searches them for sentences.
  const texts = lives.map(async ({ person: { email } }) => {
    const body = JSON.stringify({ ...device, email, password: samplePassword });
    const session = await fetch(`${url}/api/v1/auth/mobile/password`, { method: 'POST', headers, body });
    const { access_token } = await session.json();
    const answers = await fetch(`${url}/api/v1${path}`, { headers: { Authorization: `Bearer ${access_token}` } });
    return answers.text();
  });
  return (await Promise.all(texts)).join('\n');
}
