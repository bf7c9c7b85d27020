import { createContext, use } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { DoublePressShield } from './DoublePressShield';

/** False while another page or tab covers this one. */
export const PageIsInFront = createContext(true);

/**
 * The `Modal` of a sheet or dialog. It hides while its page is covered, for example by a page that was opened from a
 * notification.
 */
export const PageModal = ({ visible, children, ...window }: ModalProps) => (
  <Modal
    accessibilityViewIsModal
    animationType="fade"
    navigationBarTranslucent
    // Stops clicks from bubbling in browsers: they would press the card that renders the modal.
    {...{ onClick: (event: { stopPropagation(): void }) => event.stopPropagation() }}
    statusBarTranslucent
    transparent
    visible={use(PageIsInFront) && visible}
    {...window}
  >
    {children}
    <DoublePressShield />
  </Modal>
);
