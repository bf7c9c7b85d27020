/*
 * Shows a heading and one card for each product mode, and reports the tapped mode to the parent.
 * Nothing is stored here, so the parent decides what follows a choice. While `busy` is true, all
 * cards are disabled.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type ProductMode } from '@/core/profile/profileRecords';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { productModes } from '@/core/profile/profileOptions';
import { ModeCard } from '../questions/ModeCard';

/**
 * The keys are the product modes. `productModes` sets which cards appear and in what order, so a
 * mode added there needs a label here.
 */
const labels = { training: 'برنامه تمرینی', nutrition: 'برنامه تغذیه', both: 'تمرین و تغذیه' };

type ModeSelectionProps = { busy: boolean; compactLayout: boolean; onSelect: (mode: ProductMode) => void };

export function ModeSelection({ busy, compactLayout, onSelect }: ModeSelectionProps) {
  return (
    <View style={styles.selection}>
      <View>
        <Text style={[textStyles.eyebrow, RTL_CENTER_TEXT]}>شروع با مربی کروانتا</Text>
        <Text accessibilityRole="header" aria-level={1} style={[textStyles.largeTitle, RTL_CENTER_TEXT]}>
          تو چه زمینه‌ای به کمک نیاز داری؟
        </Text>
      </View>
      <View style={styles.cards}>
        {productModes.map((mode) => (
          <ModeCard
            compact={compactLayout}
            disabled={busy}
            key={mode}
            label={labels[mode]}
            mode={mode}
            onPress={() => onSelect(mode)}
          />
        ))}
      </View>
    </View>
  );
}

const { spacing } = korvantaTokens;

/**
 * The content is centred in the free height and, on wide screens, limited to a column of 520.
 */
const styles = StyleSheet.create({
  selection: {
    alignSelf: 'center',
    flexGrow: 1,
    gap: spacing[6],
    justifyContent: 'center',
    maxWidth: 520,
    paddingVertical: spacing[5],
    width: '100%',
  },
  cards: { gap: spacing[3] },
});
