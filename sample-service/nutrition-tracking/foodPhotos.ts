/*
 * Keeps meal photos in memory and works out each photo's estimate from the clock and a fixed
 * plate, not from the image itself. A photo stores only that it is running, confirmed or deleted;
 * the finer stages follow from its age whenever it is read. Callers fetch a photo with `require`,
 * which checks the owner, and pass it to `correct`, `confirm` or `remove`, which change it in
 * place and make no such check. Confirming copies the items into the shared food log.
 */
import { randomUUID } from 'node:crypto';
import {
  type FoodPhotoEstimate,
  type FoodPhotoEstimateItem,
  type FoodPhotoItemCorrection,
} from '@/nutrition-tracking/photoEstimates/foodPhotoRecords';
import { conflict, notFound, Problem } from '../problem';
import { type ServiceContext } from '../serviceContext';
import { type StoredFile } from '../uploads';
import { type Food, nutrientsOf, openFoods, sumOfNutrients } from '../foods/foods';
import { openFoodLog } from './foodLog';

const SECOND = 1000;

/**
 * A null `food` marks an item that could not be matched. It adds nothing to the totals and blocks
 * confirmation.
 */
type Item = FoodPhotoEstimateItem & { food: Food | null };

type Photo = {
  id: string;
  memberId: string;
  file: StoredFile;
  createdAt: number;
  items: Item[];
  /**
   * 'running' covers three reported stages: queued, analyzing and estimated.
   */
  status: 'running' | 'confirmed' | 'deleted';
};

/** The foods that the service recognizes in every photo. */
const plate: [slug: string, grams: number, confidence: number][] = [
  ['grilled-chicken-breast', 140, 91],
  ['steamed-iranian-rice', 180, 86],
];

/** Meal photos and their estimates, which are queued for a few seconds, then analysed for a few more. */
export function openFoodPhotos(context: ServiceContext) {
  const { now } = context;
  const foods = context.shared(openFoods);
  const foodLog = context.shared(openFoodLog);
  const photos: Photo[] = [];

  // A stored 'confirmed' or 'deleted' wins over age. Otherwise 1999 ms gives 'queued', 2000 to
  // 4999 ms 'analyzing', and from 5000 ms on 'estimated'.
  function statusOf({ status, createdAt }: Photo): FoodPhotoEstimate['status'] {
    if (status !== 'running') return status;
    const age = now() - createdAt;
    if (age < 2 * SECOND) return 'queued';
    return age < 5 * SECOND ? 'analyzing' : 'estimated';
  }

  function record(photo: Photo): FoodPhotoEstimate {
    const status = statusOf(photo);
    // The items exist from the upload on, but stay hidden until the analysis time has passed.
    const items = status === 'estimated' || status === 'confirmed' ? photo.items : [];
    const totals = sumOfNutrients(
      items.flatMap(({ food, estimated_amount }) => (food ? [nutrientsOf(food, estimated_amount)] : [])),
    );
    // Null means that there are no items to add up, while 0 means that the items lack this
    // nutrient.
    const whole = (code: string) => (items.length > 0 ? Math.round(totals[code] ?? 0) : null);
    return {
      id: photo.id,
      status,
      error_code: null,
      needs_user_confirmation: status === 'estimated',
      macro_totals: {
        energy_kcal: whole('energy_kcal'),
        protein_g: whole('protein_g'),
        carbohydrate_g: whole('carbohydrate_g'),
        fat_g: whole('total_fat_g'),
      },
      macro_totals_complete: items.every(({ food }) => food),
      items: items.map(({ food, ...item }) => item),
      created_at: new Date(photo.createdAt).toISOString(),
    };
  }

  // Builds new objects with new ids for each photo, so correcting one photo leaves the others
  // alone.
  function guessedItems(): Item[] {
    const known = plate.map(([slug, grams, confidence]): Item => {
      // Falls back to the first food of the catalogue if the slug is unknown, which needs a
      // catalogue that isn't empty.
      const food = foods.bySlug(slug) ?? foods.search()[0]!;
      return {
        item_id: randomUUID(),
        name_guess: food.name_fa,
        mapping_status: 'resolved',
        confidence,
        estimated_amount: grams,
        unit: 'g',
        food,
      };
    });
    const unknown: Item = {
      item_id: randomUUID(),
      name_guess: 'سس یا چاشنی',
      mapping_status: 'unresolved',
      confidence: 42,
      estimated_amount: 20,
      unit: 'g',
      food: null,
    };
    return [...known, unknown];
  }

  function require(memberId: string, id: string): Photo {
    // Another member's photo gives the same "not found" as an id that doesn't exist.
    const photo = photos.find((asked) => asked.id === id && asked.memberId === memberId);
    if (!photo || photo.status === 'deleted') throw notFound('The estimate', 'FOOD_PHOTO_ESTIMATE_NOT_FOUND');
    return photo;
  }

  return {
    record,
    require,
    add(memberId: string, file: StoredFile): Photo {
      const photo: Photo = {
        id: randomUUID(),
        memberId,
        file,
        createdAt: now(),
        items: guessedItems(),
        status: 'running',
      };
      // Newest first, which `list` relies on when it cuts at the limit.
      photos.unshift(photo);
      return photo;
    },
    // Filters before it cuts, so deleted photos don't use up the limit.
    list: (memberId: string, limit: number) =>
      photos.filter((photo) => photo.memberId === memberId && photo.status !== 'deleted').slice(0, limit),
    correct(photo: Photo, itemId: string, correction: FoodPhotoItemCorrection) {
      const item = photo.items.find(({ item_id }) => item_id === itemId);
      if (!item) throw notFound('The item', 'FOOD_PHOTO_ITEM_NOT_FOUND');
      if (correction.remove) {
        photo.items.splice(photo.items.indexOf(item), 1);
        return;
      }
      item.estimated_amount = correction.estimated_amount;
      // Without a food only the amount changes, and an unresolved item stays unresolved.
      if (!correction.food_id) return;
      const food = foods.byId(correction.food_id);
      if (!food) throw notFound('The food', 'FOOD_NOT_FOUND');
      // Changes the item in place, so it keeps its id and its position.
      Object.assign(item, { food, name_guess: food.name_fa, mapping_status: 'resolved' });
    },
    confirm(photo: Photo, date: string) {
      // A repeated confirmation logs nothing more, even if it names another date.
      if (photo.status === 'confirmed') return;
      if (statusOf(photo) !== 'estimated') throw conflict('There is no result yet.');
      // Checked for all items before the first is logged, so that a refusal leaves the log
      // untouched. It also makes `food!` below hold.
      if (photo.items.some(({ food }) => !food)) {
        throw new Problem(422, 'UNRESOLVED_ITEMS_REQUIRE_EDIT', 'An item is still unknown.');
      }
      for (const { food, estimated_amount } of photo.items) {
        foodLog.addFood(photo.memberId, date, food!, estimated_amount, 'photo_estimated_confirmed');
      }
      photo.status = 'confirmed';
    },
    remove(photo: Photo) {
      // The photo stays in the array, but `require` and `list` pass over it. Entries already
      // logged from it are not touched here.
      photo.status = 'deleted';
    },
  };
}
