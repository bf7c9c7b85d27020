import { Pressable, StyleSheet, Text, View } from 'react-native';
import { SectionHeader } from '@/design';
import { radioKeys } from '@/design/accessibility/radioKeys';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { wholeFigure } from '../foodLog/trackingLabels';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { formatPhotoHistoryDate, photoEstimatePresentation } from './photoEstimatePresentation';

type PhotoHistoryProps = {
  estimates: readonly FoodPhotoEstimate[];
  currentId: string | undefined;
  onSelect: (estimateId: string) => void;
};

/** The latest photos. The member selects one to see its estimate. */
export function PhotoHistory({ estimates, currentId, onSelect }: PhotoHistoryProps) {
  return (
    <View accessibilityLabel="سابقه تحلیل عکس" accessibilityRole="radiogroup" style={styles.history}>
      <SectionHeader
        small
        title="سابقه تحلیل عکس"
        trailing={<Text style={textStyles.mutedText}>{wholeFigure(estimates.length)}</Text>}
      />
      {estimates.map((estimate) => {
        const { id, created_at } = estimate;
        const isCurrent = id === currentId;
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            {...radioKeys(isCurrent, true)}
            onPress={() => onSelect(id)}
            style={({ pressed }) => [styles.past, isCurrent && styles.currentPast, pressed && styles.pressed]}
          >
            <Text style={[textStyles.text, styles.pastTitle]}>{photoEstimatePresentation(estimate).title}</Text>
            <Text style={textStyles.label}>{formatPhotoHistoryDate(created_at) || id}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  history: { gap: spacing[2] },
  past: {
    ...RTL_ROW,
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    columnGap: spacing[3],
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  currentPast: { borderColor: colors.aqua },
  pressed: { opacity: 0.8 },
  pastTitle: { flexShrink: 1 },
});
