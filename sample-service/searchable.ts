/** People type joiners, spaces and nothing at will, Arabic letters for Persian ones, and ا for آ. */
export const searchable = (text: string) =>
  text
    .toLowerCase()
    .replace(/[\s\u200c]/g, '')
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک')
    .replace(/آ/g, 'ا');
