import { type ScrollView, type View } from 'react-native';

export function centreInStrip(strip: ScrollView | null, item: View | null): void {
  const frame = strip?.getScrollableNode() as HTMLElement | undefined;
  if (!frame || !item) return;
  const centreOf = (element: HTMLElement) => {
    const { left, width } = element.getBoundingClientRect();
    return left + width / 2;
  };
  // Adds to the current offset, because right-to-left pages count it from the right.
  frame.scrollLeft += centreOf(item as unknown as HTMLElement) - centreOf(frame);
}
