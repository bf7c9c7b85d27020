/*
 * Wraps the nutrition endpoints for foods and meals in plain methods and tidies the replies that
 * hold records. The read methods build a query string with `search`, send the request, let
 * `checkedReply` test the reply's shape and then hand the records to the `whole…` functions.
 * Saving, deleting and price overrides return what `request` gives, without a check. Images go
 * through the separate `upload` function, which callers may leave out.
 */
import { checkedReply, recordsOf } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import {
  type CatalogueFoodInput,
  type CatalogueMeal,
  type FoodCataloguePage,
  type FoodPriceOverrideInput,
  type MealCatalogueList,
  type PriceResearchResult,
} from './catalogueRecords';
import { type CatalogueFoodImageMimeType } from './foodImageType';
import { isNamed, wholeFoodPage, wholeMeal, wholeTargets } from './wholeFoods';

export type FoodCatalogueSearch = { query?: string; category?: string; page?: number; pageSize?: number };

type ImageFile = { bytes: Uint8Array; filename: string; mimeType: CatalogueFoodImageMimeType };

const NUTRITION = '/api/v1/nutrition';
const ADMIN_FOODS = `${NUTRITION}/admin/foods`;

/** The service's catalogue of foods and meals, with the requests that only administrators send. */
export function createNutritionCatalogueApi(request: SessionRequest, upload?: SessionUpload) {
  // Shared by the member and admin lists, which differ only in their path. The defaults replace
  // undefined, so a search without options asks for `?page=1&page_size=24`.
  const foodPage = async (path: string, { query, category, page = 1, pageSize = 24 }: FoodCatalogueSearch) => {
    const reply = await request({
      path: `${NUTRITION}/${path}${search({ q: query, category, page, page_size: pageSize })}`,
    });
    return wholeFoodPage(checkedReply<FoodCataloguePage>('food catalogue', reply, hasItems));
  };

  return {
    getOptions: async ({ query, limit }: { query?: string; limit?: number } = {}) => {
      const reply = await request({ path: `${NUTRITION}/catalogue-options${search({ q: query, limit })}` });
      return { items: wholeTargets(checkedReply<{ items: unknown }>('catalogue options', reply, hasItems).items) };
    },
    getFoodCatalogue: (options: FoodCatalogueSearch = {}) => foodPage('food-catalogue', options),
    getAdminFoodCatalogue: (options: FoodCatalogueSearch = {}) => foodPage('admin/food-catalogue', options),
    getMealCatalogue: async (category?: string) => {
      const reply = await request({ path: `${NUTRITION}/meal-catalogue${search({ category })}` });
      const { items } = checkedReply<MealCatalogueList>('meal catalogue', reply, hasItems);
      // Filters before it maps, because `wholeMeal` supplies no default for a missing ID or name.
      return { items: recordsOf<CatalogueMeal>(items).filter(isNamed).map(wholeMeal) };
    },
    saveCatalogueFood: (body: CatalogueFoodInput) => request({ path: ADMIN_FOODS, method: 'POST', body }),
    deleteCatalogueFood: (slug: string) => request({ path: `${ADMIN_FOODS}/${pathId(slug)}`, method: 'DELETE' }),
    researchFoodPrice: async (slug: string, apply = false): Promise<PriceResearchResult> => {
      // `apply` is sent only when true; otherwise the parameter is left out instead of being sent
      // as false.
      const reply = await request({
        path: `${ADMIN_FOODS}/${pathId(slug)}/price-research${apply ? '?apply=true' : ''}`,
        method: 'POST',
      });
      // Only `status` decides whether the reply is accepted. `quotes` isn't part of the test and
      // goes through `recordsOf` below.
      const hasStatus = ({ status }: { status?: unknown }) => typeof status === 'string';
      const result = checkedReply<PriceResearchResult>('price research', reply, hasStatus);
      return { ...result, quotes: recordsOf(result.quotes) };
    },
    saveFoodPriceOverride: (slug: string, body: FoodPriceOverrideInput) =>
      request({ path: `${ADMIN_FOODS}/${pathId(slug)}/price-override`, method: 'POST', body }),
    uploadCatalogueFoodImage: async (slug: string, { bytes, filename, mimeType }: ImageFile) => {
      // Only this method needs `upload`, so the rest of the API works without it. As the method is
      // async, the error reaches the caller as a rejected promise.
      if (!upload) throw new Error('Catalogue food image uploads are not configured');
      return upload({
        path: `${ADMIN_FOODS}/${pathId(slug)}/image`,
        method: 'POST',
        parts: [{ name: 'file', bytes, filename, contentType: mimeType }],
      });
    },
  };
}

/**
 * Tests the kind of `items`, not its length, so an empty list is a valid reply.
 */
const hasItems = ({ items }: { items?: unknown }) => Array.isArray(items);

/** Builds the query string, without empty parameters. */
function search(parameters: Record<string, string | number | undefined>): string {
  // Compares with undefined and the empty text instead of dropping every falsy value, so a zero is
  // still sent: `{ q: '', page: 0 }` becomes `?page=0`.
  const given = Object.entries(parameters).filter(([, value]) => value !== undefined && value !== '');
  return given.length === 0 ? '' : `?${new URLSearchParams(given.map(([name, value]) => [name, String(value)]))}`;
}
