const labels = new Map([
  ['raw', { fa: 'وزن خام', en: 'Raw weight' }],
  ['dry', { fa: 'وزن خشک', en: 'Dry weight' }],
  ['cooked', { fa: 'وزن پخته', en: 'Cooked weight' }],
  ['as_purchased', { fa: 'وزن هنگام خرید', en: 'As purchased weight' }],
]);

const unknown = { fa: 'مبنای وزن نامشخص', en: 'Weight basis unknown' };

/** Names the state in which a food was weighed, such as raw or cooked. */
export const foodMeasurementBasisLabel = (basis: string | null | undefined, language = 'fa'): string =>
  (labels.get(basis ?? '') ?? unknown)[language === 'en' ? 'en' : 'fa'];
