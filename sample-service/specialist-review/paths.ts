import { type Subject } from '../serviceContext';

export const specialistReviewPaths: Subject = ({ api, signedIn }) => {
  api.get('/coach/workout-reviews/access', signedIn, (c) => c.json({ authorized: c.var.person.specialty === 'coach' }));

  api.get('/nutrition/physician/access', signedIn, (c) =>
    c.json({ authorized: c.var.person.specialty === 'physician' }),
  );
};
