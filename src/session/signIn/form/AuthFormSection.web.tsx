import { View } from 'react-native';
import { type AuthFormSectionProps } from './AuthFormSection';
import { authStyles } from './authStyles';

/** A native `<form>`, by which password managers recognise its fields and when it is submitted. */
export function AuthFormSection({ children, onSubmit }: AuthFormSectionProps) {
  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      <View style={authStyles.formSection}>{children}</View>
      {/* Without a submit button, Enter would not submit a form with several fields. */}
      <button hidden type="submit" />
    </form>
  );
}
