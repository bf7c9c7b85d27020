/*
 * Draws the answers to one question as cards and turns a tap into either a single value or a new
 * list of values. The props come in two shapes, and the presence of `onChange` decides between
 * them for the tap, the selected look and the announced role. The selection belongs to the parent,
 * so a card looks selected only after the parent has passed the new value back.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { announcedChoice, announcedState } from '@/design/accessibility/announcedState';
import { type ChoiceOption } from '@/design/components/choice';
import { withEmoji } from '@/design/components/Emoji';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { shadowStyle } from '@/design/shadow';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/**
 * `Value` lets a caller narrow the answers to a union of literals, and the callbacks then receive
 * that union instead of any string.
 */
export type PublicAnswer<Value extends string = string> = ChoiceOption<Value> & {
  description?: string;
  icon?: AppIconName;
  /** Shown, but not available yet. */
  disabled?: boolean;
};

/**
 * The union ties each type of `selected` to its own callback: one value or null with `onSelect`, a
 * list with `onChange`.
 */
type PublicChoiceCardsProps<Value extends string> = {
  /** The question. */
  label: string;
  answers: readonly PublicAnswer<Value>[];
  /** Tall cards side by side, for two answers. */
  tall?: boolean;
} & (
  | { selected: string | null; onSelect: (value: Value) => void }
  | { selected: readonly string[]; onChange: (values: Value[]) => void }
);

/** The answers to one question: a single choice with `onSelect`, a multiple choice with `onChange`. */
export function PublicChoiceCards<Value extends string>(props: PublicChoiceCardsProps<Value>) {
  const { label, answers, tall = false } = props;
  // Tests for the key, not its value: passing `onChange={undefined}` would still count as a
  // multiple choice.
  const takesSeveral = 'onChange' in props;

  // A single choice reports the value even if it is already selected, so tapping the current
  // answer again still lets the question advance.
  function press(value: Value) {
    if (!takesSeveral) return props.onSelect(value);
    const selected = props.selected as readonly Value[];
    // Always passes a new list and leaves the one in the props unchanged. With ['knee', 'neck'], a
    // tap on 'knee' gives ['neck'], and a tap on 'wrist' gives ['knee', 'neck', 'wrist']. The list
    // is therefore in the order of the taps, not of the cards.
    props.onChange(selected.includes(value) ? selected.filter((other) => other !== value) : [...selected, value]);
  }

  return (
    <View accessibilityLabel={label} role="group" style={[styles.cards, tall && styles.tallCards]}>
      {answers.map((answer) => {
        // With a single choice, null matches no answer, so no card is selected at first.
        const isSelected = takesSeveral ? props.selected.includes(answer.value) : props.selected === answer.value;
        return (
          <PublicChoiceCard
            answer={answer}
            isSelected={isSelected}
            isTall={tall}
            key={answer.value}
            onPress={() => press(answer.value)}
            selectionRole={takesSeveral ? 'checkbox' : 'button'}
          />
        );
      })}
    </View>
  );
}

type PublicChoiceCardProps = {
  answer: PublicAnswer;
  isSelected: boolean;
  isTall: boolean;
  /** `button` for a question with a single answer, because a tap opens the next question. */
  selectionRole: 'button' | 'checkbox';
  onPress: () => void;
};

/**
 * A checkbox announces a checked state. A button leaves that undefined and announces its selection
 * through `announcedChoice` instead. A disabled card stays visible but ignores taps.
 */
function PublicChoiceCard({ answer, isSelected, isTall, selectionRole, onPress }: PublicChoiceCardProps) {
  const { label, description, icon, disabled = false } = answer;
  // Text beside an icon starts at the icon and fills the row. Without an icon, or below it in a
  // tall card, the text is centred.
  const isCentred = isTall || !icon;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole={selectionRole}
      {...announcedState({ checked: selectionRole === 'checkbox' ? isSelected : undefined, disabled })}
      {...(selectionRole === 'button' && announcedChoice(isSelected))}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        isTall && styles.tallCard,
        isSelected && styles.selectedCard,
        pressed && styles.pressedCard,
        disabled && styles.disabledCard,
      ]}
    >
      {icon && (
        <View style={[styles.tile, isTall && styles.roundTile, isSelected && styles.selectedTile]}>
          <AppIcon color={isSelected ? colors.canvas : colors.aqua} name={icon} size={22} />
        </View>
      )}
      <View style={!isCentred && styles.text}>
        <Text style={[isTall ? textStyles.sectionTitle : textStyles.name, isCentred && RTL_CENTER_TEXT]}>
          {withEmoji(label)}
        </Text>
        {description ? <Text style={[textStyles.label, isCentred && RTL_CENTER_TEXT]}>{description}</Text> : null}
      </View>
    </Pressable>
  );
}

const { colors, motion, radii, spacing } = korvantaTokens;

/**
 * The card's style array applies these in the order tall, selected, pressed, disabled, and later
 * ones win. `tallCard` relies on this to turn the row of `card` into a column, and the opacity of
 * a disabled card replaces that of a pressed one.
 */
const styles = StyleSheet.create({
  cards: { gap: spacing[3] },
  tallCards: RTL_ROW,
  card: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.large,
    borderWidth: 1,
    gap: spacing[3],
    justifyContent: 'center',
    minHeight: 60,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  tallCard: { flex: 1, flexDirection: 'column', minHeight: 176 },
  selectedCard: { ...shadowStyle('glow'), backgroundColor: colors.teal, borderColor: colors.aqua },
  pressedCard: { opacity: 0.88, transform: [{ scale: motion.pressedScale }] },
  disabledCard: { opacity: 0.45 },
  tile: {
    alignItems: 'center',
    backgroundColor: colors.hero,
    borderRadius: radii.medium,
    height: 44,
    justifyContent: 'center',
    width: 44,
  },
  roundTile: { borderRadius: radii.pill, height: 64, width: 64 },
  selectedTile: { backgroundColor: colors.aqua },
  text: { flex: 1 },
});
