/*
 * Offers the language that isn't in use. The choice lives in the store behind
 * `useMemberFeatureLanguage`, so a press also updates other components that use the hook.
 */
import { Text } from 'react-native';
import { Button } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { useMemberFeatureLanguage } from './featureLanguage';

/** Switches between Persian and English. */
export function LanguageButton() {
  const [language, change] = useMemberFeatureLanguage();
  const isPersian = language === 'fa';
  // While `fa` is in use, the label reads English and a press passes `en`.
  const label = isPersian ? 'English' : 'فارسی';
  return (
    <Button quiet label={label} onPress={() => change(isPersian ? 'en' : 'fa')} style={bare} variant="ghost">
      <Text style={{ color: korvantaTokens.colors.muted }}>{label}</Text>
    </Button>
  );
}

const bare = { alignSelf: 'flex-end', borderColor: 'transparent', paddingHorizontal: 0 } as const;
