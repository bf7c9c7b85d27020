import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, Tile } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWordRoom } from '@/design/text/wordRoom';

export type EntryMethod = 'manual' | 'photo';

const methods: { mode: EntryMethod; icon: AppIconName; title: string; subtitle: string }[] = [
  {
    mode: 'manual',
    icon: 'catalogue',
    title: 'ثبت دستی',
    subtitle: 'غذا را از فهرست انتخاب و مقدار را ثبت کن',
  },
  { mode: 'photo', icon: 'camera', title: 'عکس وعده', subtitle: 'تخمین غذا از روی عکس' },
];

type EntryMethodsProps = { selected: EntryMethod | null; onChange: (method: EntryMethod | null) => void };

/** The ways to log a meal, of which at most one is open. */
export function EntryMethods({ selected, onChange }: EntryMethodsProps) {
  return (
    <View>
      <Card style={styles.root}>
        <Tile icon="nutrition" />
        <View style={styles.texts}>
          <Text style={textStyles.eyebrow}>روش ثبت را انتخاب کن</Text>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
            ثبت تغذیه
          </Text>
          <Text style={textStyles.mutedText}>یک روش را برای ثبت وعده انتخاب کن</Text>
        </View>
      </Card>
      <View style={styles.trunk} />
      <View style={styles.branches} />
      <View style={styles.methods}>
        {methods.map((method) => (
          <EntryMethodButton
            key={method.mode}
            {...method}
            onPress={() => onChange(selected === method.mode ? null : method.mode)}
            selected={selected === method.mode}
          />
        ))}
      </View>
    </View>
  );
}

type EntryMethodButtonProps = (typeof methods)[number] & { selected: boolean; onPress: () => void };

function EntryMethodButton({ icon, mode, title, subtitle, selected, onPress }: EntryMethodButtonProps) {
  const wordRoom = useWordRoom({ texts: [title], fontSize: textStyles.name.fontSize, inset: spacing[4] });
  return (
    <Pressable
      accessibilityHint={subtitle}
      accessibilityLabel={title}
      accessibilityRole="button"
      {...announcedState({ expanded: selected })}
      onPress={onPress}
      style={({ pressed }) => [styles.method, wordRoom, selected && styles.selectedMethod, pressed && styles.pressed]}
      testID={`entry-method-${mode}`}
    >
      <View style={styles.methodHead}>
        <Tile icon={icon} size={36} />
        <AppIcon color={colors.aqua} name={selected ? 'chevronUp' : 'chevronDown'} />
      </View>
      <Text style={textStyles.name}>{title}</Text>
      <Text style={textStyles.label}>{subtitle}</Text>
    </Pressable>
  );
}

const { colors, motion, radii, spacing } = korvantaTokens;

const line = { borderColor: colors.lineStrong } as const;

const styles = StyleSheet.create({
  root: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  // Lines that connect the card above with the two methods: `trunk` leads down from it, and `branches` to each method.
  trunk: { ...line, alignSelf: 'center', borderStartWidth: 1, height: spacing[3] },
  branches: {
    ...line,
    alignSelf: 'center',
    borderEndWidth: 1,
    borderStartWidth: 1,
    borderTopWidth: 1,
    height: spacing[3],
    width: '50%',
  },
  methods: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3] },
  method: {
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.card,
    borderWidth: 1,
    flexBasis: 0,
    flexGrow: 1,
    gap: spacing[1],
    padding: spacing[4],
  },
  selectedMethod: { backgroundColor: colors.surfaceInteractive, borderColor: colors.aqua },
  pressed: { opacity: 0.88, transform: [{ scale: motion.pressedScale }] },
  methodHead: { ...RTL_ROW, alignItems: 'center', justifyContent: 'space-between', marginBottom: spacing[2] },
});
