/*
 * Lets the member pick a product mode from a list of cards, one for each entry of `productModes`.
 * A press passes the mode on at once, without a separate confirm button. The texts have defaults
 * that `copy` can replace.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ProductMode } from '@/core/profile/profileRecords';
import { korvantaTokens } from '@/design/tokens';
import { productModes } from '@/core/profile/profileOptions';
import { ModeCard } from '../../questions/ModeCard';
import { StageFrame } from '../../questions/StageFrame';

type ModeStageCopy = {
  eyebrow: string;
  title: string;
  description?: string;
  labels: Record<ProductMode, string>;
  descriptions: Record<ProductMode, string>;
  showDescriptions?: boolean;
};

const ownCopy: ModeStageCopy = {
  eyebrow: 'شروع شخصی‌سازی',
  title: 'در چه زمینه‌ای به کمک نیاز داری؟',
  labels: { training: 'تمرین', nutrition: 'تغذیه', both: 'تمرین و تغذیه' },
  descriptions: {
    training: 'برنامه شخصی بر اساس بدن، هدف و امکاناتت',
    nutrition: 'برنامه غذایی متناسب با هدف، بدن و بودجه',
    both: 'یک مسیر هماهنگ برای تمرین و تغذیه',
  },
};

type ModeStageProps = { busy: boolean; copy?: Partial<ModeStageCopy>; onSelect: (mode: ProductMode) => void };

export function ModeStage({ busy, copy, onSelect }: ModeStageProps) {
  // The merge is shallow: `{ title }` keeps the default labels, but a `copy` with `labels`
  // replaces that whole record. What is left in `frame` goes to `StageFrame` as props.
  const { labels, descriptions, showDescriptions = true, ...frame } = { ...ownCopy, ...copy };
  // Tells which card to show as loading, while `busy` disables all of them. It needs no reset,
  // because a card loads only if `busy` is true as well.
  const [chosen, setChosen] = useState<ProductMode | null>(null);
  return (
    <StageFrame {...frame}>
      <View style={styles.cards}>
        {productModes.map((mode) => (
          <ModeCard
            description={showDescriptions ? descriptions[mode] : undefined}
            disabled={busy}
            key={mode}
            label={labels[mode]}
            loading={busy && chosen === mode}
            mode={mode}
            onPress={() => {
              setChosen(mode);
              onSelect(mode);
            }}
            tone="amber"
          />
        ))}
      </View>
    </StageFrame>
  );
}

const styles = StyleSheet.create({ cards: { gap: korvantaTokens.spacing[3] } });
