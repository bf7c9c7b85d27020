import { DAY, HOUR } from '../days';
import { openTestService } from '../testing/openTestService';

test('a weight taken after midnight belongs to the new day and its week, in the progress and in the nutrition tab', async () => {
  const { call, wait } = openTestService();
  // Half past midnight of Saturday the 8th in Tehran; in Greenwich it is still Friday.
  wait(6 * DAY + 12 * HOUR);
  const weight = { weight_kg: 65.5, request_id: '7b0c2f4e-5a3d-4c1b-9e8f-0a1b2c3d4e5f' };
  await call('/api/v1/profile/body-measurements', { as: 'both', body: weight });

  const progress = await call('/api/v1/progress/overview?preset=week&timezone=Asia/Tehran', { as: 'both' });
  expect(progress.body.body_measurements.weight.points).toMatchObject([{ value: 65.5 }]);
  const adherence = await call('/api/v1/nutrition/adherence?start=2025-03-08&end=2025-03-08', { as: 'both' });
  expect(adherence.body.weight_trend).toMatchObject([{ weight_kg: 65.5 }]);
});
