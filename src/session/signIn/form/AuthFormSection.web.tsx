import { View } from 'react-native';
import { type AuthFormSectionProps } from './AuthFormSection';
import { authStyles } from './authStyles';

/** A form of the browser's own, by which password managers know what belongs together and when it is sent. */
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
      {/* Enter submits only a form that has such a button. */}
      <button hidden type="submit" />
    </form>
  );
}
