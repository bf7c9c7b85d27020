import { createContext, type ReactNode, type RefObject, use, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

const PartIsOpen = createContext<RefObject<boolean>>({ current: true });

/** False while the part of the screen around it is closed: what is under way there goes on, but nobody sees it. */
export const usePartIsOpen = () => use(PartIsOpen);

/** Only hidden while it is closed, so that what was typed is kept. The root tells of a write that fails meanwhile. */
export function FoldedPart({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const openness = useRef(isOpen);
  useEffect(() => {
    openness.current = isOpen;
  }, [isOpen]);
  return (
    <PartIsOpen value={openness}>
      <View style={!isOpen && styles.closed}>{children}</View>
    </PartIsOpen>
  );
}

const styles = StyleSheet.create({ closed: { display: 'none' } });
