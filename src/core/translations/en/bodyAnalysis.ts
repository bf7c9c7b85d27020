/*
 * Supplies the English texts of the body analysis screens as one plain object of nested groups.
 * Its type is taken from the Persian dictionary, so the Persian texts decide which keys exist and
 * the compiler compares this object with them. The English dictionary then places it under the
 * same group name, which gives a text the same key path in both languages.
 */
import { type TranslationGroups } from '../TranslationResource';

/**
 * The annotation makes a missing key a compile error, and a misspelt or extra one too, because
 * this is an object literal. Add or rename a key in the Persian group at the same time. Only the
 * keys are tied: the values are plain strings, so the compiler can't tell whether a wording still
 * says the same as its Persian counterpart.
 */
export const bodyAnalysis: TranslationGroups['bodyAnalysis'] = {
  tabs: { overview: 'Scan and indicators', muscles: 'Muscle analysis', progress: 'Progress and review' },
  topOverview: {
    title: 'Body scan view',
    bodyFatTitle: 'Estimated body fat',
    bodyFatMethod: 'Estimate (RFM)',
    bmiTitle: 'BMI',
    bmiCategory: 'Body mass index',
    estimateNotice: 'Estimated from your measurements',
    infoTooltipBodyFat: 'Body fat estimated from height and waist with the Relative Fat Mass (RFM) formula.',
    infoTooltipBmi: 'Body mass index: weight divided by height squared. A standard, general estimate.',
  },
  progressStrip: {
    title: 'How your body is changing',
    subtitle: 'Changes across recent scans',
    singleScanTitle: 'Your first scan is saved',
    singleScanNotice: 'Once you add scans in later cycles, you’ll see here how your body fat and weight change.',
    bodyFatChange: 'Body fat change',
    weightChange: 'Weight change',
    recentScans: 'Recent scans',
    noChange: 'No change',
  },
  indicators: {
    muscleBalance: { message: 'How evenly your muscle groups are developed.' },
    states: {
      balanced: 'Looks evenly balanced',
      no_clear_difference: 'No clear difference visible',
      clear_visible_difference: 'A clear difference is visible',
    },
  },
  review: {
    provisional: 'This result is provisional until both specialists have reviewed it.',
    approved: 'Both specialists have approved this result.',
  },
  disclaimer: {
    title: 'Visible development only',
    body: 'This analysis was made by AI and may be wrong. For an expert view, wait for your physician and coach.',
  },
};
