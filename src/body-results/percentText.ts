import { figureText } from '@/design/text/figureText';

/** A share of 1 as the results write it: whole, in Latin digits. */
export const percentText = (share: number | null | undefined): string =>
  typeof share === 'number' ? figureText(String(Math.round(share * 100)), { unit: '٪' }) : '—';
