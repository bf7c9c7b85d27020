/*
 * Lists requests to the catalogue paths that must fail, each with the status, code and, for
 * invalid input, the fields it has to report.
 */
import { expectRefusals } from '../testing/openTestService';

test('only administrators can change the food catalogue, and invalid requests are refused', async () => {
  const admin = '/api/v1/nutrition/admin';
  // The catalogue query is strict and knows `page_size`, not `limit`. In the last request, `new`
  // has 3 of at least 5 characters, and \d in the price pattern doesn't match Persian digits.
  await expectRefusals([
    {
      path: '/api/v1/nutrition/food-catalogue?limit=3',
      as: 'both',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['limit'],
    },
    { path: `${admin}/food-catalogue`, as: 'both', status: 403, code: 'ADMIN_ROLE_REQUIRED' },
    { path: `${admin}/foods/banana`, method: 'DELETE', as: 'physician', status: 403, code: 'ADMIN_ROLE_REQUIRED' },
    { path: `${admin}/foods/no-such-food`, method: 'DELETE', as: 'admin', status: 404, code: 'FOOD_NOT_FOUND' },
    {
      path: `${admin}/foods/banana/price-override`,
      as: 'admin',
      body: { canonical_unit: 'TOMAN_PER_KG', reason: 'new', reference_price_toman: '۱۲' },
      status: 422,
      code: 'FOOD_PRICE_REFRESH_INVALID',
      fields: ['reason', 'reference_price_toman'],
    },
  ]);
});
