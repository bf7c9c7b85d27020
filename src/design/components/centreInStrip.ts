import { type ScrollView, type View } from 'react-native';

/** React Native's types leave it out. */
type Strip = ScrollView & { getInnerViewRef(): View | null };

/** Scrolls a strip sideways until the item stands in its middle, or as near as the strip's ends let it. */
export function centreInStrip(strip: ScrollView | null, item: View | null): void {
  const content = (strip as Strip | null)?.getInnerViewRef();
  if (!strip || !content || !item) return;
  strip.getNativeScrollRef()?.measure((_x, _y, stripWidth) => {
    item.measureLayout(content, (x, _top, width) => {
      strip.scrollTo({ x: x - (stripWidth - width) / 2, animated: false });
    });
  });
}
