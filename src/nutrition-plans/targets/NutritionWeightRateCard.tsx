/*
 * Shows the weekly weight change and lets the member switch between the safe rate and their own.
 * `weightRates` derives the rates, the mode and the applied rule from the estimate; the rule
 * selects the wording and tint in `rules`. Pressing a mode button doesn't alter the card directly:
 * `useSwitchWeightRate` saves the mode in the profile, has the targets recalculated and puts the
 * new estimate in the query cache. The card itself keeps following the `estimate` it is given. The
 * profile query tells whether there is an own rate to switch to.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, type AppIconName } from '@/design/components/AppIcon';
import { Card, LabelValueRow, StateLabel } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { getRowDirectionStyle, RTL_CENTER_TEXT } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { announcedCurrent } from '@/design/accessibility/announcedCurrent';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { type NutritionEstimate } from './nutritionTargetRecords';
import { useNutritionProfile, useSwitchWeightRate, type WeightRateMode } from './targetQueries';
import { type WeightRateRule, type WeightRates, weightRates } from './weightRate';

/**
 * Has to come before `rules`, which reads `colors` while the module loads.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * `satisfies` turns a rule without an entry into a compile error, while `as const` keeps the
 * literal `state` names. An undefined `tint` gives the applied row no extra style, so under `safe`
 * it looks like the other rows.
 */
const rules = {
  safe: { badge: 'تنظیم ایمن پیشنهادی', state: 'now', applied: 'مقدار اعمال‌شده', tint: undefined },
  override: {
    badge: 'نرخ دلخواه من',
    state: 'attention',
    applied: 'مقدار اعمال‌شده (نرخ مستقیم)',
    tint: colors.warningSurface,
  },
  clamped: {
    badge: 'تنظیم‌شده برای ایمنی خودکار',
    state: 'failed',
    applied: 'مقدار اعمال‌شده (تنظیم ایمنی)',
    tint: colors.dangerSurface,
  },
} as const satisfies Record<WeightRateRule, object>;

/** The weekly weight change: requested, recommended, and applied in the targets. */
export function NutritionWeightRateCard({ estimate }: { estimate: NutritionEstimate }) {
  // Without rates there is no card. The hooks are in `RateModeControls`, so returning early here
  // doesn't change their order.
  const rates = weightRates(estimate);
  if (!rates) return null;
  // The badge follows the rule, whereas the selected button follows the mode; `clamped` is a rule
  // without a button of its own.
  const { badge, state, applied, tint } = rules[rates.rule];
  return (
    <Card accessibilityLabel="نرخ تغییر وزن هفتگی" style={styles.card}>
      <View style={[styles.heading, getRowDirectionStyle()]}>
        <AppIcon color={colors.aqua} name="scale" />
        <View style={styles.titles}>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
            نرخ تغییر وزن هفتگی
          </Text>
          <StateLabel label={badge} small state={state} />
        </View>
      </View>
      <RateModeControls rates={rates} />
      <View>
        <LabelValueRow label="درخواست شما" value={rateText(rates.requested)} />
        <LabelValueRow divided label="مقدار پیشنهادی" value={rateText(rates.recommended)} />
        <LabelValueRow
          divided
          label={applied}
          style={tint && [styles.tinted, { backgroundColor: tint }]}
          value={rateText(rates.applied)}
        />
      </View>
    </Card>
  );
}

const rateText = (rate: number | null) => figureText(rate, { maximumFractionDigits: 1, unit: 'کیلوگرم/هفته' });

function RateModeControls({ rates: { mode, requested } }: { rates: WeightRates }) {
  const profile = useNutritionProfile();
  const isOffline = useConnectivityStatus() === 'offline';
  const { run, running, isBusy, outcome } = useSwitchWeightRate();
  // Being offline is checked first, so its message wins when both apply. Only null data means that
  // there is no profile; undefined data is not an obstacle, so the buttons aren't blocked while
  // the profile loads.
  const obstacle = isOffline
    ? 'برای تغییر نرخ به اینترنت وصل شو.'
    : profile.data === null
      ? 'برای تغییر نرخ، ابتدا پروفایل تغذیه را کامل کن.'
      : null;
  // A null rate in the profile must not be replaced by `requested`, hence the comparison with
  // undefined instead of `??`. With null in the profile and 0.5 requested, the member has no own
  // rate.
  const profileRate = profile.data?.target_weight_change_kg_per_week;
  // `requested` may be outdated, so it only counts until the profile has loaded.
  const ownRate = profileRate === undefined ? requested : profileRate;
  // A rate of 0 counts as an own rate; only null and undefined don't.
  const hasOwnRate = (ownRate ?? null) !== null;
  // The props that depend on the mode. A running write or an obstacle disables both buttons. A
  // missing own rate disables only `user_override`, and only while it isn't the current mode.
  const button = (value: WeightRateMode) => ({
    isSelected: mode === value,
    isDisabled: isBusy || obstacle !== null || (value === 'user_override' && mode !== value && !hasOwnRate),
    // Pressing the current mode does nothing, which spares a profile write and a recalculation.
    onPress: () => mode === value || run(value),
  });
  // An obstacle disables both buttons, so it is explained before the missing rate, which affects
  // one.
  const note = obstacle ?? (hasOwnRate ? null : 'هنوز نرخ دلخواهی در پروفایلت ثبت نکرده‌ای.');
  return (
    <View style={styles.controls}>
      <View style={[styles.modes, getRowDirectionStyle()]}>
        <RateModeButton {...button('safe')} color={colors.aqua} icon="shield" label="تنظیم ایمن پیشنهادی" />
        <RateModeButton {...button('user_override')} color={colors.amber} icon="flash" label="اعمال نرخ دلخواه من" />
      </View>
      {running && <Text style={textStyles.mutedText}>در حال ثبت…</Text>}
      {note && <Text style={textStyles.label}>{note}</Text>}
      <WriteFailure
        compact
        fallback="تغییر حالت نرخ وزن انجام نشد؛ دوباره تلاش کن."
        outcome={outcome}
        variant="warning"
      />
    </View>
  );
}

/**
 * `isSelected` and `isDisabled` are independent: the selected button is also disabled while a
 * write runs.
 */
type RateModeButtonProps = {
  label: string;
  icon: AppIconName;
  color: string;
  isSelected: boolean;
  isDisabled: boolean;
  onPress: () => void;
};

/**
 * Later styles win: the selected colour replaces the border colour of `mode`, and the disabled
 * opacity replaces the pressed one. Disabled and selected are also passed on for accessibility, as
 * the styles alone convey them only visually.
 */
function RateModeButton({ label, icon, color, isSelected, isDisabled, onPress }: RateModeButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      {...announcedState({ disabled: isDisabled })}
      {...announcedCurrent(isSelected)}
      disabled={isDisabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.mode,
        getRowDirectionStyle(),
        isSelected && { backgroundColor: color, borderColor: color },
        pressed && styles.pressed,
        isDisabled && styles.disabled,
      ]}
    >
      <AppIcon color={isSelected ? colors.canvas : color} name={icon} size={18} />
      <Text style={[textStyles.label, styles.modeLabel, isSelected && styles.selectedLabel]}>{label}</Text>
    </Pressable>
  );
}

/**
 * `modes` wraps and each `mode` grows, so the buttons share a row where they fit and otherwise
 * fill one each. The height is a minimum, leaving room for labels of several lines.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  heading: { alignItems: 'flex-start', gap: spacing[3] },
  titles: { alignItems: 'flex-start', flexShrink: 1 },
  controls: { gap: spacing[2] },
  modes: { flexWrap: 'wrap', gap: spacing[2] },
  mode: {
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.extraLarge,
    borderWidth: 1,
    flexGrow: 1,
    gap: spacing[1],
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.52 },
  modeLabel: { ...RTL_CENTER_TEXT, color: colors.ink, flexShrink: 1 },
  selectedLabel: { color: colors.canvas, fontWeight: typography.fontWeight.bold },
  // The tint extends beyond the texts, which stay aligned with the other rows.
  tinted: { borderRadius: radii.small, marginHorizontal: -spacing[2], paddingHorizontal: spacing[2] },
});
