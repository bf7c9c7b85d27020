import { type ViewProps } from 'react-native';

/** The props that let screen readers move a slider. */
export const adjustable = (move: (steps: 1 | -1) => void): ViewProps => ({
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => move(nativeEvent.actionName === 'increment' ? 1 : -1),
});
