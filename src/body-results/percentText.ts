import { figureText } from '@/design/text/figureText';

/** Formats a share from 0 to 1 as a whole percentage, in Latin digits. */
export const percentText = (share: number | null | undefined): string =>
  typeof share === 'number' ? figureText(String(Math.round(share * 100)), { unit: '٪' }) : '—';
