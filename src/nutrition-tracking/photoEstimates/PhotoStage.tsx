import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Media } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/** The photo chosen last, with a spinner while it is being sent. */
export function PhotoStage({ isUploading, uri }: { isUploading: boolean; uri: string | null }) {
  return (
    <View style={styles.stage}>
      {uri === null ? (
        <>
          <AppIcon color={colors.aqua} name="camera" size={korvantaTokens.iconSize.xl} />
          <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>عکس غذا را انتخاب کن</Text>
        </>
      ) : (
        <Media
          accessibilityLabel="پیش‌نمایش عکس وعده"
          accessibilityRole="image"
          accessible
          source={{ uri }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {isUploading && (
        <View accessible accessibilityLabel="در حال آپلود…" accessibilityRole="progressbar" style={styles.uploading}>
          <ActivityIndicator color={colors.aqua} />
          <Text style={textStyles.name}>در حال آپلود…</Text>
        </View>
      )}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  stage: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[2],
    height: 220,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  uploading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.mediaOverlay,
    gap: spacing[3],
    justifyContent: 'center',
  },
});
