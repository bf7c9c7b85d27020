import { createContext, use } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { DoublePressShield } from './DoublePressShield';

/** False while another page or tab covers this one. */
export const PageIsInFront = createContext(true);

/**
 * The `Modal` of a sheet or dialog. It hides while another page covers its own (a notification can open one at any
 * time), and shows again afterwards.
 */
export const PageModal = ({ visible, children, ...window }: ModalProps) => (
  <Modal
    accessibilityViewIsModal
    animationType="fade"
    navigationBarTranslucent
    // In the browser a click would bubble to the card that renders the modal, and press it.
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
