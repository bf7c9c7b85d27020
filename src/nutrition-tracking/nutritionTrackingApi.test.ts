/*
 * Tests the nutrition tracking API against mocked request and download functions, so nothing
 * reaches a network. The cases cover the paths it builds, its rejection of malformed responses,
 * the token for private files and the body of an acknowledgement.
 */
import { createNutritionTrackingApi, type NutritionTrackingApi } from './nutritionTrackingApi';

const request = jest.fn();
const download = jest.fn();
const api = createNutritionTrackingApi(request, download);

// Also drops the resolved values, so no test inherits an answer from the one before.
beforeEach(() => jest.resetAllMocks());

test.each<[string, (api: NutritionTrackingApi) => Promise<unknown>, string]>([
  ['recent foods without a limit', (tracking) => tracking.getRecentFoods(), 'tracking/recent-foods'],
  ['recent foods with a limit', (tracking) => tracking.getRecentFoods(20), 'tracking/recent-foods?limit=20'],
  ['the last twenty estimates', (tracking) => tracking.listPhotoEstimates(), 'tracking/photo-estimates?limit=20'],
])('requests %s', async (_, ask, path) => {
  request.mockResolvedValue([]);
  await ask(api);
  expect(request).toHaveBeenCalledWith(expect.objectContaining({ path: `/api/v1/nutrition/${path}` }));
});

test.each<[string, (api: NutritionTrackingApi) => Promise<unknown>]>([
  ['a day', (tracking) => tracking.getDailyTracking('2026-12-25')],
  ['a check-in', (tracking) => tracking.saveDailyCheckIn({ entry_date: '2026-12-25', status: 'on_plan' })],
  ['the trend', (tracking) => tracking.getAdherence('2026-12-01', '2026-12-25')],
  ['a photo estimate', (tracking) => tracking.getPhotoEstimate('photo')],
])('an invalid response for %s is rejected', async (_, ask) => {
  // The request itself succeeds; only the shape of its body is wrong.
  request.mockResolvedValue({ result: 'ok' });
  await expect(ask(api)).rejects.toThrow(/^Invalid .* response$/);
});

test('a private file is only downloaded with an access token', async () => {
  // The methods are called detached from `api`, so they must not depend on `this`. A token of
  // blanks counts as missing.
  for (const ask of [api.downloadLabDocument, api.downloadPhoto]) {
    await expect(ask('file', '   ')).rejects.toThrow('A private media access token is required');
  }
  expect(download).not.toHaveBeenCalled();
  // The id and the token are both encoded: the slash becomes %2F, the ampersand %26, and the
  // leading space is kept as %20.
  await api.downloadLabDocument('a/b', ' t&1');
  expect(download).toHaveBeenCalledWith({ path: '/api/v1/nutrition/labs/a%2Fb/file?token=%20t%261' });
});

test('a supplement order is acknowledged without a note', async () => {
  await api.acknowledgeSupplementOrder('order');
  expect(request).toHaveBeenCalledWith(expect.objectContaining({ method: 'POST', body: {} }));
});
