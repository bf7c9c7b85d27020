/** On the web, the document's `dir` is the layout direction. */
export const layoutManager = {
  get isRTL() {
    return document.documentElement.dir === 'rtl';
  },
  allowRTL() {},
  forceRTL(isForced: boolean) {
    document.documentElement.dir = isForced ? 'rtl' : 'ltr';
  },
};
