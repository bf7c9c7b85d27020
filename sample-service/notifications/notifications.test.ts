import { expectRefusals, openTestService } from '../testing/openTestService';

const preferencesPath = '/api/v1/notifications/preferences';

test('refuses unknown cursors, and preferences with a date of their own', async () => {
  const { body: preferences } = await openTestService().call(preferencesPath, { as: 'training' });
  await expectRefusals([
    {
      path: preferencesPath,
      method: 'PUT',
      as: 'training',
      body: preferences,
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['updated_at'],
    },
    {
      path: '/api/v1/notifications/inbox?before=gone',
      as: 'training',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['before'],
    },
  ]);
});
