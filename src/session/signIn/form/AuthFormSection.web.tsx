import { View } from 'react-native';
import { type AuthFormSectionProps } from './AuthFormSection';
import { authStyles } from './authStyles';

/** Renders a native `<form>`, because password managers need one to recognise the fields and the submit. */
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
