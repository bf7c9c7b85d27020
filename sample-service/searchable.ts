/** People type joiners, spaces and nothing at will, and Arabic letters for Persian ones. */
export const searchable = (text: string) =>
  text
    .toLowerCase()
    .replace(/[\s\u200c]/g, '')
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک');
