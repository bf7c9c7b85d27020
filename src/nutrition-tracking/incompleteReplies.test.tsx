/*
 * Checks that four nutrition pages still show the usable records when lists in the responses also
 * hold broken ones. Each case replaces the answers for some paths, opens the page, presses buttons
 * in order and then looks for texts that come from the good records or the page itself.
 */
import { screen } from '@testing-library/react-native';
import { type ReactElement } from 'react';
import { openScreen } from '@/testing/openScreen';
import { FoodCatalogueScreen } from './catalogue/FoodCatalogueScreen';
import { MealCatalogueScreen } from './catalogue/MealCatalogueScreen';
import { NutritionClinicalSection } from './clinical/NutritionClinicalSection';
import { NutritionTrackingSection } from './foodLog/NutritionTrackingSection';

const NUTRITION = '/api/v1/nutrition';
/**
 * Three kinds of broken list member: null, a bare text and an object without fields. `slice(2)`
 * keeps only the last kind.
 */
const nothing = [null, 'نان', {}];

/**
 * Two entries still have a name to show, though one lacks nutrients and the other has no id and
 * null nutrients.
 */
const day = { entries: [...nothing, { id: 'a', display_name: 'عدسی' }, { display_name: 'سوپ', nutrients: null }] };
const photos = [...nothing, { id: 'p', status: 'estimated' }, { id: 'q', status: 'estimated', items: [{}] }];

// The columns are the name of the case, the page, the bodies by path, the labels to press and the
// texts to find.
test.each<[string, ReactElement, Record<string, unknown>, string[], string[]]>([
  [
    'food log',
    <NutritionTrackingSection key="log" />,
    {
      'tracking/days': day,
      'tracking/history': [{}, { entry_date: '2026-12-20' }],
      'tracking/recent-foods': [...nothing.slice(2), { food_id: 'f' }, { food_id: 'g', display_name: 'پنیر' }],
      'tracking/photo-estimates': photos.slice(2),
      adherence: { days: [...nothing, { date: '2026-12-20' }, { status: 'sufficient' }], weight_trend: nothing },
    },
    ['ثبت دستی', 'عکس وعده', 'روند پایبندی'],
    ['عدسی', 'سوپ', 'برآورد عکس؛ نیازمند بررسی', 'تاریخچه ثبت‌ها'],
  ],
  [
    'food catalogue',
    <FoodCatalogueScreen key="foods" />,
    { 'food-catalogue': { items: [...nothing, { id: 'f', name_fa: 'عدس' }] } },
    ['جزئیات بیشتر'],
    ['عدس', 'همه مواد مغذی'],
  ],
  [
    'meal catalogue',
    <MealCatalogueScreen key="meals" />,
    {
      'meal-catalogue': { items: [...nothing, { id: 'm', name_fa: 'عدسی' }, { id: 'n', name_fa: 'سوپ', items: [{}] }] },
    },
    ['عدسی', 'سوپ'],
    ['عدسی', 'سوپ'],
  ],
  [
    'health file',
    <NutritionClinicalSection key="health" />,
    {
      labs: [{}, { id: 'l', original_filename: 'blood.pdf' }],
      'lab-requests': [{}, { id: 'r', status: 'requested', user_visible_reason: 'برای چربی' }],
      'supplement-orders': [{}, { id: 'o', name: 'آهن' }],
      'supplements/catalogue': [{}, { id: 's', name_fa: 'روی', verification_status: 'verified' }],
    },
    ['سهم تغذیه و کنترل مواجهه'],
    ['blood.pdf', 'برای چربی', 'آهن', 'روی'],
  ],
])('the %s still shows its records when the responses lack fields', async (_, page, replies, presses, texts) => {
  // The status is 200, so the page meets a successful answer with a faulty body and not a failed
  // request.
  const faults = Object.entries(replies).map(([path, body]) => ({
    path: `${NUTRITION}/${path}`,
    answer: { status: 200, body },
  }));
  const app = await openScreen(page, { as: 'nutrition', faults });
  // One after the other, since a press may reveal what the next one needs.
  for (const name of presses) await app.press(name);
  // `getAllByText` allows a text that appears more than once, and throws if there is none.
  for (const text of texts) expect(screen.getAllByText(text).length).toBeGreaterThan(0);
});
