/** What sheets and dialogs ask of the window they stand in. */
export const modalWindow = {
  accessibilityViewIsModal: true,
  navigationBarTranslucent: true,
  // In the browser a click would go on to the card that holds the sheet, and open or close it.
  onClick: (event: { stopPropagation(): void }) => event.stopPropagation(),
  statusBarTranslucent: true,
  transparent: true,
};
