import { createContext, type ReactNode, type RefObject, use, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

const IsExpanded = createContext<RefObject<boolean>>({ current: true });

/** A ref that is false while the `Collapsible` around the calling component is collapsed. */
export const useExpandedRef = () => use(IsExpanded);

/** Hides its children instead of unmounting them, so that typed text isn't lost. */
export function Collapsible({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const openness = useRef(isOpen);
  useEffect(() => {
    openness.current = isOpen;
  }, [isOpen]);
  return (
    <IsExpanded value={openness}>
      <View style={!isOpen && styles.closed}>{children}</View>
    </IsExpanded>
  );
}

const styles = StyleSheet.create({ closed: { display: 'none' } });
