/*
 * Converts between the units and amounts of food prices and turns a research result into a price
 * that can be shown. Unit codes go through `measureOf`, which keeps only the measure, so a caller
 * can put the toman or rial prefix it needs in front. `appliedPrice` builds on this and returns a
 * message when the result can't be used.
 */
import { inWords } from '@/core/calendar/inWords';
import { formatTehranDate } from '@/core/calendar/tehranTime';
import {
  type CatalogueFoodPrice,
  type FoodPriceOverrideInput,
  type PriceResearchResult,
} from '@/food-catalogue/catalogueRecords';

function measureOf(unit: string | null | undefined): 'KG' | 'LITER' | 'UNIT' | undefined {
  // The anchors allow only whole codes: "IRR_PER_KG" gives "KG", while "TOMAN_PER_SACK" and null
  // give undefined.
  return /^(?:TOMAN|IRR)_PER_(KG|LITER|UNIT)$/.exec(unit ?? '')?.[1] as 'KG' | 'LITER' | 'UNIT' | undefined;
}

/** Undefined for an unknown unit. */
export function researchReferenceUnit(
  unit: string | null | undefined,
): CatalogueFoodPrice['reference_unit'] | undefined {
  const measure = measureOf(unit);
  return measure && `IRR_PER_${measure}`;
}

export type TomanUnit = FoodPriceOverrideInput['canonical_unit'];

/**
 * Falls back to KG where `researchReferenceUnit` gives undefined, since the override form needs a
 * selected unit.
 */
export const canonicalUnitForOverride = (unit: string | null | undefined): TomanUnit =>
  `TOMAN_PER_${measureOf(unit) ?? 'KG'}`;

const captions = { KG: 'تومان برای هر کیلوگرم', LITER: 'تومان برای هر لیتر', UNIT: 'تومان برای هر عدد' };

export const priceUnitCaption = (unit: string): string => captions[measureOf(unit) ?? 'KG'];

/** In toman; null without a price. */
export function tomanAmount(price: CatalogueFoodPrice | null | undefined): number | null {
  const toman = price?.reference_price_toman ?? null;
  const irr = price?.reference_price_irr ?? null;
  // Ten rial make one toman. NaN stands for a missing price, so it leaves as null through the same
  // check as an unreadable text.
  const amount = toman !== null ? Number(toman) : irr !== null ? Number(irr) / 10 : NaN;
  return Number.isFinite(amount) ? amount : null;
}

/** Empty for an invalid timestamp. */
export const foodPriceDate = (instant: string | null | undefined): string => inWords(instant, formatTehranDate) ?? '';

/** The price that the service has found and applied, or a message that says why there is none. */
export function appliedPrice(result: PriceResearchResult, now: Date): CatalogueFoodPrice | string {
  const price = result.candidate_reference_price_toman?.trim();
  const unit = result.canonical_unit?.trim();
  const referenceUnit = researchReferenceUnit(unit);
  // Blank texts were trimmed to empty ones above, so they fail here like missing ones. An unknown
  // unit fails as well, because guessing KG could misstate the price.
  if (result.status === 'success' && price && referenceUnit) {
    // Both timestamps are the caller's `now`. The rial unit code doesn't describe the amount,
    // which is in toman; the display takes only the measure from the code.
    return {
      accepted_at: now.toISOString(),
      canonical_unit: unit as CatalogueFoodPrice['canonical_unit'],
      observed_at: now.toISOString(),
      reference_price_irr: null,
      reference_price_toman: price,
      reference_unit: referenceUnit,
      source: 'manual_override',
      status: 'accepted',
    };
  }
  const noPrice =
    result.status === 'no_quotes'
      ? 'قیمتی در فروشگاه‌های آنلاین برای این ماده غذایی یافت نشد.'
      : 'قیمت معتبر از سرویس استعلام دریافت نشد.';
  // A message from the service wins over the default unless it's blank.
  return result.message?.trim() || noPrice;
}
