import { type ViewProps } from 'react-native';

/** Lets a screen reader move a slider on the phone. */
export const adjustable = (move: (steps: 1 | -1) => void): ViewProps => ({
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => move(nativeEvent.actionName === 'increment' ? 1 : -1),
});
