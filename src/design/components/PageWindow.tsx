import { createContext, use } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { FirstMoment } from './FirstMoment';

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
