/*
 * Turns a Rial amount into rounded Toman text with Persian digits.
 */
import { irrToRoundedToman } from '@/core/money/toman';
import { formatPersianNumber } from '@/design/text/persianNumber';

export const formatNutritionPlanMoney = (irr: number): string => `${formatPersianNumber(irrToRoundedToman(irr))} تومان`;
