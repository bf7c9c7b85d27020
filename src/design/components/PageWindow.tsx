import { createContext, use, useEffect, useState } from 'react';
import { Modal, type ModalProps, StyleSheet, View } from 'react-native';
import { DOUBLE_PRESS } from '../doublePress';

/** False while another page or tab covers the one that a window belongs to. */
export const PageIsInFront = createContext(true);

/**
 * The window over a page in which a sheet or a question stands. It goes with its page, which a notification can cover at
 * any time, and is there again when the page is.
 */
export const PageWindow = ({ visible, children, ...window }: ModalProps) => (
  <Modal
    accessibilityViewIsModal
    animationType="fade"
    navigationBarTranslucent
    // In the browser a click would go on to the card that holds the window, and open or close it.
    {...{ onClick: (event: { stopPropagation(): void }) => event.stopPropagation() }}
    statusBarTranslucent
    transparent
    visible={use(PageIsInFront) && visible}
    {...window}
  >
    {children}
    <FirstMoment />
  </Modal>
);

/** Takes the second touch of the press that has opened the window: nobody chose what it would meet there. */
function FirstMoment() {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), DOUBLE_PRESS);
    return () => clearTimeout(timer);
  }, []);
  // Without content Android would leave the view out.
  return isOver ? null : <View aria-hidden collapsable={false} style={StyleSheet.absoluteFill} />;
}
