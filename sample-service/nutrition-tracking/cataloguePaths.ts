/*
 * Registers the HTTP routes for searching foods and meals and for adding, removing, picturing and
 * pricing foods. Admin handlers check the role first, then validate the input with strict schemas,
 * and change the `Food` objects of the shared store in place. Both food lists go through `page`,
 * and the admin routes for a single food go through `askedFood`. Uploaded pictures live in a map
 * in memory, keyed by the URL that the food carries.
 */
import { type Context } from 'hono';
import path from 'node:path';
import { z } from 'zod';
import { type CatalogueFoodPrice } from '@/food-catalogue/catalogueRecords';
import { numberInQuery, text } from '../fields';
import { conflict, forbidden, invalidFields, notFound, Problem } from '../problem';
import { offerFiles } from '../publicFiles';
import { readBody, readQuery } from '../requests';
import { type SignedIn, type Subject } from '../serviceContext';
import { readUpload, sendFile, type StoredFile } from '../uploads';
import { type Food, foodId, openFoods } from '../foods/foods';

const optionsQuery = z.strictObject({ q: text({ max: 100 }).optional(), limit: numberInQuery({ max: 50 }).optional() });
const pageQuery = z.strictObject({
  q: text({ max: 100 }).optional(),
  category: text({ max: 64 }).optional(),
  page: numberInQuery({ max: 10_000 }).optional(),
  page_size: numberInQuery({ max: 100 }).optional(),
});
const mealQuery = z.strictObject({
  category: z.enum(['breakfast', 'lunch', 'post_workout', 'snack', 'dinner']).optional(),
});
/**
 * Stays text, because converting it with `Boolean` would turn `false` into true.
 */
const researchQuery = z.strictObject({ apply: z.enum(['true', 'false']).optional() });

const webAddress = text({ max: 500 }).regex(/^https?:\/\/\S+$/);

/**
 * The slug pattern allows single hyphens between parts: `brown-rice` passes, `-rice` and
 * `brown--rice` don't. Keys that aren't listed are refused too.
 */
const newFood = z.strictObject({
  slug: text({ max: 120 }).regex(/^[a-z0-9]+(-[a-z0-9]+)*$/),
  name_fa: text({ max: 160 }),
  name_en: text({ max: 160 }),
  category: text({ max: 64 }),
  source_name: text({ max: 200 }),
  source_reference: webAddress,
  source_food_id: text().nullable(),
  source_access_date: text().regex(/^\d{4}-\d{2}-\d{2}$/),
  aliases: z.array(text({ max: 160 })).max(20),
  canonical_quantity: z.number().min(0.01).max(100_000),
  canonical_unit: z.enum(['g', 'ml']),
  data_version: text({ max: 64 }),
  dietary_patterns: z
    .array(z.enum(['omnivore', 'vegetarian', 'vegan']))
    .min(1)
    .max(3),
  edible_portion: z.number().min(0.01).max(1),
  measurement_basis: z.enum(['raw', 'dry', 'cooked', 'as_purchased']),
  nutrients: z
    .array(
      z.strictObject({
        nutrient_code: text({ max: 64 }),
        unit: z.enum(['kcal', 'g', 'mg', 'mcg']),
        unit_form: text({ max: 64 }),
        value_per_100g: z.number().min(0).max(100_000),
        confidence: z.enum(['high', 'medium', 'low']),
        source_name: text({ max: 200 }),
        source_reference: webAddress,
      }),
    )
    .max(60),
  roles: z
    .array(text({ max: 64 }))
    .min(1)
    .max(10),
  verification_status: z.literal('verified'),
});

/**
 * The price is text with ASCII digits and an optional decimal part, so `12` and `12.5` pass, but
 * signs, separators and exponents don't. Zero passes here and is refused by the handler.
 */
const priceOverride = z.strictObject({
  canonical_unit: z.enum(['TOMAN_PER_KG', 'TOMAN_PER_LITER', 'TOMAN_PER_UNIT']),
  reason: text({ min: 5, max: 500 }),
  reference_price_toman: text({ max: 20 }).regex(/^\d+(\.\d+)?$/),
});

/**
 * A new food must list all of these. `addedFood` copies the first four into `macros` and would
 * fail on a missing one.
 */
const primaryNutrients = ['energy_kcal', 'protein_g', 'carbohydrate_g', 'total_fat_g', 'fibre_g'];

const imageRule = {
  field: 'file',
  maxBytes: 5 * 1024 * 1024,
  contentTypes: ['image/jpeg', 'image/png', 'image/webp', 'image/gif'],
};

/** The catalogue of foods and meals. Members can search it, administrators can edit it. */
export const cataloguePaths: Subject = (context) => {
  const { api, media, signedIn, now } = context;
  const foods = context.shared(openFoods);
  const pictures = new Map<string, StoredFile>();

  // Takes the internal fields out by destructuring and returns the rest. A field added to `Food`
  // is therefore public unless it's named here.
  const publicFood = ({ unitGrams, measurement_basis, aliases, isRemoved, price, ...food }: Food) => food;

  // Shared by the public and the admin list; `show` decides what each food reveals. Pages count
  // from 1: page 2 with 24 per page takes indexes 24 to 47. A page beyond the end has no items,
  // but `total` still counts all matches.
  function page(c: Context<SignedIn>, show: (food: Food) => object) {
    const { q: query, category, page = 1, page_size = 24 } = readQuery(c, pageQuery);
    const found = foods.search({ query, category });
    return c.json({
      items: found.slice((page - 1) * page_size, page * page_size).map(show),
      total: found.length,
      page,
      page_size,
      categories: foods.categories,
    });
  }

  function requireAdmin(c: Context<SignedIn>) {
    if (!c.var.person.isAdmin) throw forbidden('Only administrators may do this.', 'ADMIN_ROLE_REQUIRED');
  }

  // Checks the role before the slug, so others get a 403 whether or not the food exists. Callers
  // edit the returned object directly.
  function askedFood(c: Context<SignedIn>): Food {
    requireAdmin(c);
    const food = foods.bySlug(c.req.param('slug') ?? '');
    if (!food || food.isRemoved) throw notFound('The food', 'FOOD_NOT_FOUND');
    return food;
  }

  api.get('/nutrition/catalogue-options', signedIn, (c) => {
    const { q: query, limit = 20 } = readQuery(c, optionsQuery);
    const options = foods.search({ query }).map(({ id, name_fa, name_en, category, image_url }) => ({
      target_type: 'food',
      target_id: id,
      name_fa,
      name_en,
      category,
      image_url,
    }));
    const meals = foods.searchMeals(query).map(({ id, name_fa, name_en, category, image_url }) => ({
      target_type: 'meal',
      target_id: id,
      name_fa,
      name_en,
      category,
      image_url,
    }));
    // Meals come after the foods, but up to a quarter of the list is reserved for them.
    const shownMeals = meals.slice(0, Math.max(limit - options.length, Math.floor(limit / 4)));
    // With limit 20, 30 foods and 8 meals, max(-10, 5) keeps 5 meals and leaves 15 places for
    // foods. With only 4 foods, up to 16 meals fit.
    return c.json({ items: [...options.slice(0, limit - shownMeals.length), ...shownMeals] });
  });

  api.get('/nutrition/food-catalogue', signedIn, (c) => page(c, publicFood));

  api.get('/nutrition/meal-catalogue', signedIn, (c) => {
    const { category } = readQuery(c, mealQuery);
    return c.json({ items: foods.meals().filter((meal) => !category || meal.category === category) });
  });

  api.get('/nutrition/admin/food-catalogue', signedIn, (c) => {
    requireAdmin(c);
    return page(c, (food) => ({ ...publicFood(food), price: food.price }));
  });

  api.post('/nutrition/admin/foods', signedIn, async (c) => {
    requireAdmin(c);
    const {
      source_name: name,
      source_reference: reference,
      ...food
    } = await readBody(c, newFood, 'FOOD_CATALOGUE_INVALID');
    const known = new Set(food.nutrients.map(({ nutrient_code }) => nutrient_code));
    // Compares codes only, so a nutrient with the value 0 counts as given.
    const missing = primaryNutrients.filter((code) => !known.has(code));
    if (missing.length > 0) {
      const fields = missing.map((field) => ({ field: 'nutrients', code: 'missing', message: `${field} is missing` }));
      throw invalidFields(fields, 'FOOD_CATALOGUE_PRIMARY_NUTRIENTS_REQUIRED');
    }
    if (foods.bySlug(food.slug)) throw conflict('A food with this slug exists.', 'FOOD_CATALOGUE_INVALID');
    foods.add(addedFood(food, { name, reference }));
    return c.json({ slug: food.slug }, 201);
  });

  api.delete('/nutrition/admin/foods/:slug', signedIn, (c) => {
    // Only marks the food. `askedFood` then treats it as missing, so a second delete gets a 404.
    askedFood(c).isRemoved = true;
    return c.body(null, 204);
  });

  api.post('/nutrition/admin/foods/:slug/image', signedIn, async (c) => {
    const food = askedFood(c);
    food.image_url = `/media/food-pictures/${food.slug}-${now()}`;
    pictures.set(food.image_url, await readUpload(c, imageRule));
    return c.json({ image_url: food.image_url });
  });

  api.post('/nutrition/admin/foods/:slug/price-research', signedIn, (c) => {
    const food = askedFood(c);
    const { apply } = readQuery(c, researchQuery);
    // Without a stored price there is nothing to derive quotes from, so the reply is a normal one
    // with an empty list.
    if (!food.price) return c.json({ status: 'no_quotes', message: 'برای این ماده غذایی قیمتی پیدا نشد.', quotes: [] });

    // 10 rials make 1 toman: 1,234,560 becomes 123,456.
    const toman = Math.round(Number(food.price.reference_price_irr) / 10);
    // `IRR_PER_KG` becomes `TOMAN_PER_KG`, whose third part, `KG`, selects the package unit in the
    // quotes.
    const basis = food.price.reference_unit.replace('IRR', 'TOMAN') as CatalogueFoodPrice['canonical_unit'];
    // Each quote is the stored price times a share: 100,000 toman gives 97,000 and 104,000.
    const shops = [
      { source_name: 'فروشگاه نمونه', source_domain: 'shop.example', share: 0.97 },
      { source_name: 'بازار نمونه', source_domain: 'market.example', share: 1.04 },
    ];
    // Overwrites the price in place with the rounded amount and a new acceptance time. Without
    // `apply=true` the request changes nothing.
    if (apply === 'true') Object.assign(food.price, acceptedPrice(food.price.reference_unit, toman, basis));
    return c.json({
      status: 'success',
      candidate_reference_price_toman: String(toman),
      canonical_unit: basis,
      quotes: shops.map(({ share, ...shop }) => ({
        ...shop,
        source_url: `https://${shop.source_domain}/${food.slug}`,
        normal_price_toman: Math.round(toman * share),
        package_quantity: 1,
        package_unit: { KG: 'kg', LITER: 'l', UNIT: 'unit' }[basis.split('_')[2] as 'KG' | 'LITER' | 'UNIT'],
      })),
    });
  });

  api.post('/nutrition/admin/foods/:slug/price-override', signedIn, async (c) => {
    const food = askedFood(c);
    const { canonical_unit, reference_price_toman } = await readBody(c, priceOverride, 'FOOD_PRICE_REFRESH_INVALID');
    const toman = Number(reference_price_toman);
    // The pattern lets `0` and `0.00` through, so zero has to be caught after the conversion.
    if (toman === 0) throw new Problem(422, 'FOOD_PRICE_REFRESH_INVALID', 'The price must be above 0.');
    const unit = canonical_unit.replace('TOMAN', 'IRR') as CatalogueFoodPrice['reference_unit'];
    food.price = acceptedPrice(unit, toman, canonical_unit);
    // A price per unit keeps a value that is already set, or takes 100. The other two units get
    // 1000.
    food.unitGrams = unit === 'IRR_PER_UNIT' ? (food.unitGrams ?? 100) : 1000;
    return c.json({ slug: food.slug });
  });

  // States the same amount in both currencies, so 12.5 toman is stored as `12.5` and 125 rials. As
  // a `const` it can't be used until this line has run; the handlers above call it later, when a
  // request arrives.
  const acceptedPrice = (
    reference_unit: CatalogueFoodPrice['reference_unit'],
    toman: number,
    canonical_unit: CatalogueFoodPrice['canonical_unit'],
  ): CatalogueFoodPrice => {
    const acceptedAt = new Date(now()).toISOString();
    return {
      reference_price_toman: String(toman),
      reference_price_irr: toman * 10,
      reference_unit,
      canonical_unit,
      source: 'manual_override',
      status: 'accepted',
      observed_at: acceptedAt,
      accepted_at: acceptedAt,
    };
  };

  offerFiles(media, '/foods', path.join(__dirname, 'pictures'));

  media.get('/food-pictures/:id', (c) => {
    // The map's key is the food's `image_url`, so the lookup uses the whole request path and not
    // the `id` parameter.
    const picture = pictures.get(c.req.path);
    if (!picture) throw notFound('The picture');
    return sendFile(c, picture);
  });
};

function addedFood(
  input: Omit<z.infer<typeof newFood>, 'source_name' | 'source_reference'>,
  source: Food['source'],
): Food {
  // The assertion holds because the POST handler has refused foods without the primary nutrients.
  // If a code is listed twice, the first value counts.
  const valueOf = (code: string) => input.nutrients.find(({ nutrient_code }) => nutrient_code === code)!.value_per_100g;
  return {
    id: foodId(input.slug),
    slug: input.slug,
    name_fa: input.name_fa,
    name_en: input.name_en,
    category: input.category,
    image_url: null,
    macros: {
      energy_kcal: valueOf('energy_kcal'),
      protein_g: valueOf('protein_g'),
      carbohydrate_g: valueOf('carbohydrate_g'),
      total_fat_g: valueOf('total_fat_g'),
    },
    nutrients: input.nutrients.map(({ nutrient_code, unit, value_per_100g }) => ({
      nutrient_code,
      unit,
      value_per_100g,
    })),
    portions: [],
    allergen_tags: [],
    source,
    price: null,
    unitGrams: null,
    measurement_basis: input.measurement_basis,
    aliases: input.aliases,
    isRemoved: false,
  };
}
