/*
 * Tests the catalogue API against the sample service, using the request and upload functions of a
 * signed-in app. `openCatalogue` creates a new service on each call. Some tests then replace the
 * answer for one path with `service.fail`, to see how the API treats unusual or broken responses.
 */
import { createSampleService } from '../../sample-service/sampleService';
import { signInWithApp } from '../../sample-service/testing/signInWithApp';
import { type CatalogueFoodInput } from './catalogueRecords';
import { catalogueFoodImageMimeTypeForAsset } from './foodImageType';
import { createNutritionCatalogueApi } from './nutritionCatalogueApi';

/**
 * Also returns the service, because tests that prepare an answer need the same instance that the
 * API talks to.
 */
async function openCatalogue(as: 'both' | 'admin') {
  const service = createSampleService({ log: () => {} });
  const { request, upload } = await signInWithApp(service.fetch, as);
  return { service, catalogue: createNutritionCatalogueApi(request, upload) };
}

/**
 * Fills in what all nutrients of the sample food share, so that the list below shows only code,
 * unit and amount.
 */
const primary = (nutrient_code: string, unit: string, value_per_100g: number) => ({
  nutrient_code,
  unit,
  value_per_100g,
  unit_form: 'nutrient_mass',
  confidence: 'high',
  source_name: 'جدول',
  source_reference: 'https://table.example/1',
});

/**
 * A complete food to publish. Its energy of 160 comes back under `macros`, whereas fibre has no
 * place there and is sent only as a nutrient.
 */
const saffronRice: CatalogueFoodInput = {
  slug: 'saffron-rice',
  name_fa: 'پلو زعفرانی خانه',
  name_en: 'House saffron rice',
  category: 'grains',
  source_name: 'جدول',
  source_reference: 'https://table.example/1',
  source_food_id: null,
  source_access_date: '2026-12-01',
  aliases: [],
  canonical_quantity: 100,
  canonical_unit: 'g',
  data_version: 'admin-verified-v1',
  dietary_patterns: ['omnivore'],
  edible_portion: 1,
  measurement_basis: 'as_purchased',
  nutrients: [
    primary('energy_kcal', 'kcal', 160),
    primary('protein_g', 'g', 3),
    primary('carbohydrate_g', 'g', 34),
    primary('total_fat_g', 'g', 1),
    primary('fibre_g', 'g', 1),
  ],
  roles: ['flexible'],
  verification_status: 'verified',
};

test('a member finds a food by any spelling, and pages through the catalogue without duplicates', async () => {
  const { catalogue } = await openCatalogue('both');
  // The same name with a space, with a zero-width non-joiner and in English. Each must find the
  // food whose stored name has the non-joiner.
  for (const query of ['گوجه فرنگی', 'گوجه‌فرنگی', 'tomato']) {
    const { items } = await catalogue.getOptions({ query, limit: 20 });
    expect(items.map(({ name_fa }) => name_fa)).toContain('گوجه‌فرنگی');
  }
  const [first, second] = [await catalogue.getFoodCatalogue(), await catalogue.getFoodCatalogue({ page: 2 })];
  expect(first).toMatchObject({ total: 2022, page: 1, page_size: 24 });
  // Two pages of 24 have 48 different ids; a food that appeared on both would make the set
  // smaller.
  expect(new Set([...first.items, ...second.items].map(({ id }) => id)).size).toBe(48);
  // The key itself must be missing; a `price` of null would fail here.
  expect(first.items[0]).not.toHaveProperty('price');
  const breakfasts = (await catalogue.getMealCatalogue('breakfast')).items;
  // Comparing sets also fails for an empty list, which a check of each meal would let pass.
  expect(new Set(breakfasts.map(({ category }) => category))).toEqual(new Set(['breakfast']));
});

test('an administrator publishes a food, gives it a picture and a price, and removes it', async () => {
  const { catalogue } = await openCatalogue('admin');
  // A function, because the catalogue has to be searched again after the changes.
  const found = async () => (await catalogue.getAdminFoodCatalogue({ query: 'House saffron' })).items;

  // The food comes first: the picture and the price refer to it by its slug.
  await catalogue.saveCatalogueFood(saffronRice);
  const picture = { bytes: new Uint8Array([1, 2]), filename: 'rice.png', mimeType: 'image/png' } as const;
  await catalogue.uploadCatalogueFoodImage('saffron-rice', picture);
  await catalogue.saveFoodPriceOverride('saffron-rice', {
    canonical_unit: 'TOMAN_PER_KG',
    reason: 'قیمت بازار',
    reference_price_toman: '120000',
  });
  // Fields that aren't listed are ignored, but the array must contain exactly one food. The 120000
  // toman sent above are read back as 1200000 rials.
  expect(await found()).toMatchObject([
    {
      image_url: expect.stringMatching(/^\/media\//),
      macros: { energy_kcal: 160 },
      price: { reference_price_irr: 1_200_000, source: 'manual_override', status: 'accepted' },
    },
  ]);
  expect(await catalogue.researchFoodPrice('banana', true)).toMatchObject({ status: 'success' });

  await catalogue.deleteCatalogueFood('saffron-rice');
  expect(await found()).toEqual([]);
});

test('an invalid food catalogue response is rejected', async () => {
  const { catalogue, service } = await openCatalogue('both');
  // The status is 200 although the body is no catalogue, as with the sign-in page of a public
  // Wi-Fi. Only a check of the body's shape can reject it.
  service.fail({ path: '/api/v1/nutrition/food-catalogue', answer: { status: 200, body: '"sign in to this Wi-Fi"' } });
  await expect(catalogue.getFoodCatalogue()).rejects.toThrow('Invalid food catalogue response');
});

test('accepts page numbers that are sent as strings, and a price search without a list of quotes', async () => {
  const { catalogue, service } = await openCatalogue('admin');
  const page = { items: [], total: '50', page: '2', page_size: '24', categories: [] };
  // The strings must arrive as numbers, or calculations with pages would go wrong: "2" + 1 is
  // "21".
  service.fail({ path: '/api/v1/nutrition/food-catalogue', answer: { status: 200, body: page } });
  expect(await catalogue.getFoodCatalogue()).toMatchObject({ total: 50, page: 2, page_size: 24 });
  // The null must become an empty list, so that callers can loop over the quotes without a check.
  const noPrice = { status: 'no_quotes', quotes: null };
  service.fail({ path: '/api/v1/nutrition/admin/foods/banana/price-research', answer: { status: 200, body: noPrice } });
  expect(await catalogue.researchFoodPrice('banana')).toEqual({ status: 'no_quotes', quotes: [] });
});

// A supported type wins over the extension, as in the first row. Otherwise the extension decides,
// in capitals too and with a query or fragment behind it. If neither is supported, the result is
// null.
test.each([
  ['image/png', 'file:///a.jpg', 'image/png'],
  [null, 'file:///a.JPEG?size=2', 'image/jpeg'],
  ['application/octet-stream', 'file:///a.webp#top', 'image/webp'],
  [undefined, 'file:///a.heic', null],
])('a picture of type %s at %s gets the upload type %s', (mimeType, uri, expected) => {
  expect(catalogueFoodImageMimeTypeForAsset(mimeType, uri)).toBe(expected);
});
