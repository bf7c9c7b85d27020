/*
 * Tests the picker in a small host screen against the sample service, from typing to the request
 * and the shown results. `openPicker` opens the sheet and returns helpers to type and to read the
 * search requests sent so far. The tests wait out the debounce after each change of text, because
 * no request is sent before that.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { useApi } from '@/session/useApi';
import { openScreen } from '@/testing/openScreen';
import { type CatalogueTarget } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { CatalogueTargetPicker } from './CatalogueTargetPicker';

const PATH = '/api/v1/nutrition/catalogue-options';
/**
 * Must be at least the typing pause of `useCatalogueSearch`, which is also 250.
 */
const PAUSE = 250;

/**
 * Prints each item with its details. "null" proves that the field was added; an item without the
 * field would print "false".
 */
function Allergies() {
  const { getOptions } = useApi(createNutritionCatalogueApi);
  const [targets, setTargets] = useState<CatalogueTarget[]>([]);
  return (
    <>
      <CatalogueTargetPicker
        includeDetails
        label="حساسیت"
        onChange={setTargets}
        searchOptions={getOptions}
        value={targets}
      />
      <Text>{targets.map((target) => `${target.name_fa}: ${'details' in target && target.details}`).join()}</Text>
    </>
  );
}

async function openPicker() {
  const app = await openScreen(<Allergies />, { as: 'both' });
  await app.press('حساسیت افزودن');
  // Decoding the address keeps the Persian search text readable in the expectations.
  const searches = () => app.requests.filter(({ path }) => path.startsWith(PATH)).map(({ path }) => decodeURI(path));
  const search = (text: string) => fireEvent.changeText(screen.getByLabelText('حساسیت جست‌وجو'), text);
  return { ...app, search, searches };
}

test('typing is debounced, and an item can be selected only once and removed again', async () => {
  const app = await openPicker();
  await app.wait(PAUSE);
  // Three changes within one pause lead to one request, and the trailing space is trimmed from it.
  ['ب', 'با', 'بادام '].forEach(app.search);
  await app.wait(PAUSE);
  expect(app.searches()).toEqual([`${PATH}?limit=20`, `${PATH}?q=بادام&limit=20`]);

  await app.press('بادام درختی، ماده غذایی');
  screen.getByText('بادام درختی: null');
  app.search('بادام');
  await app.wait(PAUSE);
  screen.getByLabelText('انتخاب‌شده');
  // Pressing a selected item again must change nothing. A duplicate would lengthen the joined
  // text, and the exact match below would fail.
  await app.press('بادام درختی، ماده غذایی');
  screen.getByText('بادام درختی: null');
  await app.press('بستن');
  await app.press('حذف بادام درختی');
  expect(screen.queryByText('بادام درختی: null')).toBeNull();
});

test('a late response to an earlier search is ignored, and a failed search can be retried', async () => {
  const app = await openPicker();
  await app.wait(PAUSE);
  // Delays the first reply by 1000 ms, so it arrives after the search for the second word has
  // started.
  app.service.fail({ path: PATH, replyDelay: 1000, times: 1 });
  app.search('برنج');
  await app.wait(PAUSE);
  app.search('بادام');
  await app.wait(PAUSE);
  await app.wait(1000);
  screen.getByText('بادام درختی');
  expect(screen.queryByText(/^برنج/)).toBeNull();

  // Fails a single request, which lets the retry succeed.
  app.service.fail({ path: PATH, answer: 'dropped', times: 1 });
  app.search('سیب');
  await app.wait(PAUSE);
  screen.getByText('جست‌وجوی فهرست انجام نشد. دوباره تلاش کن.');
  await app.press('تلاش دوباره');
  await app.wait(PAUSE);
  screen.getByText('سیب');
});
