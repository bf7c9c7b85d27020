import { type ReactNode } from 'react';
import { View } from 'react-native';
import { authStyles } from './authStyles';

export type AuthFormSectionProps = {
  children: ReactNode;
  onSubmit: () => void;
};

export function AuthFormSection({ children }: AuthFormSectionProps) {
  return <View style={authStyles.formSection}>{children}</View>;
}
