import { type ViewProps } from 'react-native';

/** How a screen reader moves a slider on the phone. */
export const adjustable = (move: (steps: 1 | -1) => void): ViewProps => ({
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => move(nativeEvent.actionName === 'increment' ? 1 : -1),
});
