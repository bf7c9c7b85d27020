/*
 * Presents the scientific side of a nutrition estimate in one card that can be opened: links to
 * labs and supplements, daily limits, reference values for micronutrients, explanatory notes and
 * version data. Limits and micronutrients are both reduced to cards of title, value and note, so
 * `TargetCards` lays them out alike. Nothing is fetched or changed here; everything shown comes
 * from the estimate or from constant text.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, DisclosureCard, LabelValueRow, Tile } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { getRowDirectionStyle, LTR_TEXT } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionEstimate } from './nutritionTargetRecords';
import { targetText } from './targetQuantity';

/**
 * A code that isn't listed still gets a title, because its underscores are turned into spaces:
 * `vitamin_c_mg` would read "vitamin c mg".
 */
const micronutrientLabels = new Map([
  ['calcium_mg', 'کلسیم'],
  ['folate_mcg_dfe', 'فولات'],
  ['iron_mg', 'آهن'],
  ['magnesium_mg', 'منیزیم'],
  ['potassium_mg', 'پتاسیم'],
  ['vitamin_b12_mcg', 'ویتامین B12'],
  ['vitamin_d_mcg', 'ویتامین D'],
  ['zinc_mg', 'روی'],
]);

/** The limits and reference values for nutrients, and what they mean. */
export function NutritionScienceDetails({ estimate }: { estimate: NutritionEstimate }) {
  const router = useRouter();
  // Without micronutrients this is an empty array, and the whole section with its explanation is
  // left out. The cards keep the order in which the estimate lists them.
  const micronutrients = Object.entries(estimate.micronutrients ?? {});
  // For a micronutrient, a unit made of blanks is passed on as undefined, so it counts as no unit.
  return (
    <DisclosureCard leading={<Tile icon="target" />} title="جزئیات علمی و حدود ایمنی">
      <View style={[styles.links, getRowDirectionStyle()]}>
        <ScienceLink label="آزمایش‌ها" onPress={() => router.push('/member/nutrition-labs')} />
        <ScienceLink label="مکمل‌ها" onPress={() => router.push('/member/nutrition-supplements')} />
      </View>

      <View accessibilityLabel="هدف‌های تغذیه تکمیلی">
        <TargetCards cards={limitsOf(estimate)} />
      </View>

      {micronutrients.length > 0 && (
        <View style={styles.part}>
          <Text style={textStyles.name}>مرجع ریزمغذی‌ها</Text>
          <Text style={textStyles.mutedText}>
            کمتر بودن دریافت غذایی از مقدار مرجع، تشخیص کمبود بالینی نیست؛ این بخش فقط برای سنجش کفایت رژیم و ترمیم
            برنامه است.
          </Text>
          <TargetCards
            cards={micronutrients.map(([code, { target_value, unit, reference_kind, confidence }]) => ({
              title: micronutrientLabels.get(code) ?? code.replaceAll('_', ' '),
              value: figureText(target_value, { maximumFractionDigits: 1, unit: unit.trim() || undefined }),
              note: dottedFacts([reference_kind, `اطمینان: ${confidence}`]),
            }))}
          />
        </View>
      )}

      <View style={styles.part}>
        <Text style={textStyles.name}>این اعداد چه معنایی دارند؟</Text>
        {notes.map((note) => (
          <Text key={note} style={textStyles.mutedText}>
            {note}
          </Text>
        ))}
      </View>

      <View style={styles.versions}>
        <MetadataRow label="نسخه سیاست" value={estimate.policy_version} />
        <MetadataRow label="نسخه فرمول" value={estimate.formula_version} />
        <MetadataRow label="بازبینی" value={formatPersianNumber(estimate.revision, { maximumFractionDigits: 0 })} />
      </View>
    </DisclosureCard>
  );
}

/**
 * Picks for each nutrient the bound that matters. Fibre is something to reach, so its card shows
 * the preferred amount with the absolute minimum as the note. The others are something to stay
 * below, so they show the maximum.
 */
function limitsOf({ targets }: NutritionEstimate): TargetCardProps[] {
  // Free sugar has two upper bounds: the maximum is the main figure, and the preferred, stricter
  // one goes into the note.
  const { fibre, free_sugar, saturated_fat, trans_fat, sodium } = targets;
  // Serves the cards that have no second bound to mention.
  const atMost = 'حداکثر روزانه';
  return [
    { title: 'فیبر', value: targetText(fibre, 'preferred'), note: `حداقل مطلق ${targetText(fibre, 'minimum')}` },
    {
      title: 'قند آزاد',
      value: targetText(free_sugar, 'maximum'),
      note: `حد ترجیحی ${targetText(free_sugar, 'preferred_maximum')}`,
    },
    { title: 'چربی اشباع', value: targetText(saturated_fat, 'maximum'), note: atMost },
    { title: 'چربی ترانس', value: targetText(trans_fat, 'maximum'), note: atMost },
    { title: 'سدیم', value: targetText(sodium, 'maximum'), note: atMost },
  ];
}

/**
 * Each text is also its React key, so no two notes may be the same.
 */
const notes = [
  'این یک برآورد علمی است، نه تشخیص یا نسخه پزشکی. نتیجه واقعی با پایش وزن، انرژی و عملکرد اصلاح می‌شود.',
  'هدف انرژی با توجه به هدف بدنی انتخاب‌شده و سهم فعالیت روزانه و تمرین ساختاریافته تنظیم می‌شود؛ پروتئین و درشت‌مغذی‌ها سپس در همان محدوده علمی هماهنگ می‌شوند.',
  'قند افزوده جداگانه ردیابی می‌شود؛ برای محدودیت سلامتی، سقف قند آزاد معیار کنترل است.',
];

/**
 * The style is a function, so the link dims while pressed without keeping state of its own. The
 * minimum height keeps it easy to hit even with a short label.
 */
function ScienceLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.link, getRowDirectionStyle(), pressed && styles.pressed]}
    >
      <Text style={[textStyles.text, styles.linkLabel]}>{label}</Text>
      <AppIcon color={colors.aqua} name="arrowLeft" size={18} />
    </Pressable>
  );
}

/**
 * The title identifies a card within its list, so titles must differ there. Two micronutrient
 * codes with the same label would clash.
 */
type TargetCardProps = { title: string; value: string; note: string };

/**
 * `CellRows` gets the titles and values as `texts`, along with the font size of the figures; the
 * notes aren't among them. The five limits therefore yield ten texts. A card that gains another
 * prominent text needs it added there too.
 */
function TargetCards({ cards }: { cards: readonly TargetCardProps[] }) {
  return (
    <CellRows
      cells={cards.map((card) => (
        <TargetCard key={card.title} {...card} />
      ))}
      columns={2}
      fontSize={textStyles.smallFigure.fontSize}
      gap={spacing[3]}
      inset={0}
      texts={cards.flatMap(({ title, value }) => [title, value])}
    />
  );
}

/**
 * `accessible` joins the three texts into one element, so a screen reader reads the figure
 * together with its title and note.
 */
function TargetCard({ title, value, note }: TargetCardProps) {
  return (
    <View accessible>
      <Text style={textStyles.label}>{title}</Text>
      <Text style={textStyles.smallFigure}>{value}</Text>
      <Text style={textStyles.label}>{note}</Text>
    </View>
  );
}

/**
 * The value is wrapped in its own `Text` to give it left-to-right direction, so a version such as
 * "1.2-b" keeps its order inside the Persian row.
 */
function MetadataRow({ label, value }: { label: string; value: string }) {
  return <LabelValueRow label={label} style={styles.version} value={<Text style={styles.versionText}>{value}</Text>} />;
}

/**
 * Read by the components above only when they render, so its place at the end does no harm.
 */
const { colors, layout, radii, spacing } = korvantaTokens;

/**
 * In `versionText` the direction is spread last, so it wins over whatever `textStyles.text` sets
 * for the same properties.
 */
const styles = StyleSheet.create({
  links: { flexWrap: 'wrap', gap: spacing[2] },
  link: {
    alignItems: 'center',
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderWidth: 1,
    flexGrow: 1,
    gap: spacing[2],
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  linkLabel: { flexShrink: 1 },
  pressed: { opacity: 0.8 },
  part: { gap: spacing[2], paddingTop: spacing[2] },
  versions: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[2] },
  version: { minHeight: 0, paddingVertical: spacing[1] },
  versionText: { ...textStyles.text, ...LTR_TEXT },
});
