/*
 * Registers the onboarding routes of a member's profile. The photo, answer and deletion routes
 * come first, then three of its own for status, mode and time zone. Its handlers change the stored
 * profile object in place, so a mode that was just posted already counts in the status of the same
 * reply.
 */
import { z } from 'zod';
import { timeZone } from '../fields';
import { type Person } from '../people';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';
import { accountDeletionPaths } from './accountDeletion';
import { answerPaths } from './answerPaths';
import { profilePhotoPaths } from './profilePhoto';
import { completionState, openProfiles } from './profiles';

const modeChoice = z.strictObject({ product_mode: z.enum(['training', 'nutrition', 'both']) });
const timeZoneChange = z.strictObject({ timezone: timeZone });

export const profileOnboardingPaths: Subject = (context) => {
  profilePhotoPaths(context);
  answerPaths(context);
  accountDeletionPaths(context);
  const { api, signedIn } = context;
  const profiles = context.shared(openProfiles);

  const status = (person: Person) => {
    const profile = profiles.of(person);
    return { completion_state: completionState(profile), product_mode: profile.productMode };
  };

  api.get('/profile/status', signedIn, (c) => c.json(status(c.var.person)));

  api.post('/profile/mode', signedIn, async (c) => {
    // The left side runs before the `await`, so the profile is looked up, and created if new, even
    // when the body is then refused.
    profiles.of(c.var.person).productMode = (await readBody(c, modeChoice)).product_mode;
    return c.json(status(c.var.person));
  });

  api.put('/profile/timezone', signedIn, async (c) => {
    // The body is checked before the profile is touched. An unknown zone such as Asia/Nowhere is
    // answered with this code and status 422.
    const { timezone } = await readBody(c, timeZoneChange, 'TIMEZONE_INVALID');
    profiles.of(c.var.person).timeZone = timezone;
    return c.json({ timezone });
  });
};
