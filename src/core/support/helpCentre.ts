import { helpArticles, type HelpArticle, type HelpCategory } from './helpArticles';

/** Returns the articles that contain every word of the query, in any order; a blank query matches all of them. */
export function searchHelp(language: 'fa' | 'en', query: string, category?: HelpCategory | '' | null): HelpArticle[] {
  const words = fold(query).split(/\s+/).filter(Boolean);
  return helpArticles.filter((article) => {
    if (category && article.category !== category) return false;
    const { title, keywords, paragraphs } = article.content[language];
    const text = fold([title, ...keywords, ...paragraphs].join(' '));
    return words.every((word) => text.includes(word));
  });
}

/**
 * Normalizes a text for searching: Arabic letter forms and vowel marks make no difference, and a zero-width non-joiner
 * counts as a space.
 */
function fold(text: string): string {
  return text
    .normalize('NFKC')
    .replace(/[\u064A\u0649]/g, '\u06CC')
    .replace(/\u0643/g, '\u06A9')
    .replace(/[\u064B-\u065F\u0670]/g, '')
    .replace(/\u200C/g, ' ')
    .toLowerCase()
    .trim();
}
