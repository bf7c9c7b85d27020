import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { type AppIconName } from '@/design/components/AppIcon';
import { CheckBox } from '@/design/components/CheckBox';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type PhotoUpload } from './usePhotoUpload';

const CONSENT = 'با پردازش عکس توسط سرویس ثالث موافقم';

type PhotoSourceProps = {
  /** Whether the member had already consented before Android restarted the app. */
  hasAgreed: boolean;
  upload: PhotoUpload;
};

/** The buttons for the next photo, enabled once the member consents to its processing. */
export function PhotoSource({ hasAgreed, upload }: PhotoSourceProps) {
  const [hasConsent, setHasConsent] = useState(hasAgreed);
  const isDisabled = upload.isBusy || !hasConsent;
  return (
    <>
      <Pressable
        accessibilityLabel={CONSENT}
        accessibilityRole="checkbox"
        {...announcedState({ checked: hasConsent })}
        onPress={() => setHasConsent(!hasConsent)}
        style={styles.consent}
      >
        <CheckBox isChecked={hasConsent} />
        <Text style={[textStyles.text, styles.consentText]}>{CONSENT}</Text>
      </Pressable>
      <View style={styles.sources}>
        <PhotoSourceButton disabled={isDisabled} icon="camera" label="گرفتن عکس" onPress={upload.photograph} />
        <PhotoSourceButton
          disabled={isDisabled}
          icon="foodLog"
          label="انتخاب از گالری"
          onPress={upload.pickFromGallery}
        />
      </View>
    </>
  );
}

type PhotoSourceButtonProps = { icon: AppIconName; label: string; disabled: boolean; onPress: () => void };

function PhotoSourceButton({ icon, label, disabled, onPress }: PhotoSourceButtonProps) {
  return (
    <Button
      disabled={disabled}
      label={label}
      leadingIcon={<AppIcon color={disabled ? colors.muted : colors.aqua} name={icon} size={20} />}
      onPress={onPress}
      quiet
      style={styles.source}
      variant="secondary"
    />
  );
}

const { colors, layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  consent: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], minHeight: layout.minimumTouchTarget },
  consentText: { flexShrink: 1 },
  sources: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  source: { flexGrow: 1 },
});
