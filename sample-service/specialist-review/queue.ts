import { createMiddleware } from 'hono/factory';
import { type Person } from '../people';
import { conflict, forbidden, notFound } from '../problem';
import { type SignedIn } from '../serviceContext';

type Specialty = NonNullable<Person['specialty']>;

/** A plan's review; `specialist` is null until someone claims it. */
type Case = {
  reviewId: string;
  status: string;
  specialist: Person | null;
  /** When the claim expires. */
  leaseEndsAt?: number | null;
};

const reasons = {
  REVIEW_SUPERSEDED: 'A newer plan has replaced this one.',
  REVIEW_ALREADY_COMPLETED: 'The review is completed.',
  REVIEW_ALREADY_APPROVED: 'The plan is approved.',
  REVIEW_ALREADY_REJECTED: 'The plan is rejected.',
  REVIEW_INVALID_STATE: 'The proposal is with the member.',
  REVIEW_ALREADY_ASSIGNED: 'The case is not open.',
  REVIEW_NOT_IN_PROGRESS: 'The case is not under review.',
  REVIEW_NOT_CLAIMED: 'Nobody has claimed this case.',
  REVIEW_LEASE_EXPIRED: 'The claim has ended.',
  REVIEW_ALREADY_CLAIMED: 'Another coach has this case.',
  REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN: 'Another physician has the case.',
};
type Reason = keyof typeof reasons;

export const refusal = (code: Reason) => conflict(reasons[code], code);

/** The states in which an operation is rejected, each with its error code. */
export type Forbidden<Reviewed extends Case> = Partial<Record<Reviewed['status'], Reason>>;

type Rules<Reviewed extends Case, View extends string> = {
  specialty: Specialty;
  cases(): readonly Reviewed[];
  /** The filter of each list. `isHeld` is false once the claim has expired. */
  views: Record<View, (reviewed: Reviewed, isMine: boolean, isHeld: boolean) => boolean>;
  /** The status of a claimed case. */
  claimed: Reviewed['status'];
  /** How long a claim lasts unless it is renewed; null if it doesn't expire. */
  lease: number | null;
  unclaimable: Forbidden<Reviewed>;
  taken: Reason;
};

/** The cases of one specialty, with the rules for who can see, claim and edit them. */
export function specialistQueue<Reviewed extends Case, View extends string>(
  now: () => number,
  { specialty, cases, views, claimed, lease, unclaimable, taken }: Rules<Reviewed, View>,
) {
  const isHeld = ({ leaseEndsAt }: Reviewed) => lease === null || (leaseEndsAt ?? 0) > now();
  const isMine = (reviewed: Reviewed, person: Person) => reviewed.specialist?.id === person.id;
  const isTaken = (reviewed: Reviewed, person: Person) =>
    reviewed.specialist !== null && !isMine(reviewed, person) && (reviewed.status !== claimed || isHeld(reviewed));

  function refuseIn(forbiddenStates: Forbidden<Reviewed>, { status }: Reviewed) {
    const reason = forbiddenStates[status as Reviewed['status']];
    if (reason) throw refusal(reason);
  }

  function byId(reviewId: string): Reviewed {
    const reviewed = cases().find((known) => known.reviewId === reviewId);
    if (!reviewed) throw notFound('The review', 'REVIEW_NOT_FOUND');
    return reviewed;
  }

  function requireOwn(reviewed: Reviewed, person: Person): Reviewed {
    if (!isTaken(reviewed, person)) return reviewed;
    throw forbidden(`Another ${specialty} has this case.`, 'SPECIALIST_RELATIONSHIP_REQUIRED');
  }

  /** For writes: requires a valid claim by this specialist, and none of the forbidden states. */
  function requireClaim(reviewed: Reviewed, person: Person, forbiddenStates: Forbidden<Reviewed>): Reviewed {
    requireOwn(reviewed, person);
    refuseIn(forbiddenStates, reviewed);
    if (!isMine(reviewed, person)) throw refusal('REVIEW_NOT_CLAIMED');
    if (!isHeld(reviewed)) throw refusal('REVIEW_LEASE_EXPIRED');
    return reviewed;
  }

  const leaseEnd = () => lease && now() + lease;

  return {
    byId,
    requireOwn,
    requireClaim,
    list: (view: View, person: Person): Reviewed[] =>
      cases().filter((reviewed) => views[view](reviewed, isMine(reviewed, person), isHeld(reviewed))),
    claim(reviewId: string, person: Person): Reviewed {
      const reviewed = byId(reviewId);
      refuseIn(unclaimable, reviewed);
      if (isTaken(reviewed, person)) throw refusal(taken);
      return Object.assign(reviewed, { status: claimed, specialist: person, leaseEndsAt: leaseEnd() });
    },
    renew(reviewed: Reviewed) {
      reviewed.leaseEndsAt = leaseEnd();
    },
  };
}

const closedDesks: Record<Specialty, [reason: string, code: string]> = {
  coach: ['For coaches only.', 'COACH_ROLE_REQUIRED'],
  physician: ['Only physicians may do this.', 'PHYSICIAN_ROLE_REQUIRED'],
};

/** Middleware that restricts a path to one specialty. */
export const onlyFor = (specialty: Specialty) =>
  createMiddleware<SignedIn>(async (c, next) => {
    if (c.var.person.specialty !== specialty) throw forbidden(...closedDesks[specialty]);
    await next();
  });
