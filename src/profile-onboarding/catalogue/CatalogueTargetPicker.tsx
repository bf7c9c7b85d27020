/*
 * Lets a person search the catalogue in a sheet and collect foods and meals as removable chips.
 * The selection belongs to the parent: adding and removing pass a new array to `onChange`, and the
 * chips change when `value` comes back. The search text and the results come from
 * `useCatalogueSearch`, which is switched on while the sheet is open. Items are compared by type
 * and id together throughout, for the check marks, the keys, the duplicate check and the removal.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Button, Media, Notice, Sheet, TextField } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { publicMediaUrl } from '@/session/publicMediaUrl';
import { type CatalogueTarget } from '@/food-catalogue/catalogueRecords';
import { type SearchCatalogueOptions, useCatalogueSearch } from './useCatalogueSearch';

/**
 * `Target` is the parent's own item type, so a list of allergies can carry `details` while a plain
 * list doesn't.
 */
type CatalogueTargetPickerProps<Target extends CatalogueTarget> = {
  label: string;
  value: readonly Target[];
  /**
   * Receives the complete new selection, not just the item that changed.
   */
  onChange: (targets: Target[]) => void;
  searchOptions: SearchCatalogueOptions;
  /** Adds a `details` field to each selected item, for allergies and intolerances. */
  includeDetails?: boolean;
  disabled?: boolean;
};

/**
 * The id alone isn't used, so a food and a meal with the id 7 would stay two different items.
 */
const identityOf = ({ target_type, target_id }: CatalogueTarget) => `${target_type}:${target_id}`;
/**
 * Everything that isn't a food gets the label for meals.
 */
const typeOf = ({ target_type }: CatalogueTarget) => (target_type === 'food' ? 'ماده غذایی' : 'وعده');

/** Selects foods and meals of the catalogue, in a sheet with a search. */
export function CatalogueTargetPicker<Target extends CatalogueTarget>({
  label,
  value,
  onChange,
  searchOptions,
  includeDetails = false,
  disabled = false,
}: CatalogueTargetPickerProps<Target>) {
  const [isOpen, setIsOpen] = useState(false);
  // Attached to the add button and passed to the sheet as its opener.
  const opener = useRef<View>(null);
  // The hook lives in the picker and not in the sheet's content, so text typed before closing is
  // still there when the sheet opens again.
  const { query, setQuery, found, hasFailed, retry } = useCatalogueSearch(searchOptions, isOpen);
  // Rebuilt from `value` on each render, so it can't drift from the parent's selection.
  const chosen = new Set(value.map(identityOf));

  // Keeps the sheet open, so several items can be added in a row. Clearing the text returns the
  // list to the unfiltered results after the typing pause.
  function add(target: CatalogueTarget) {
    // Selected results stay pressable, so this check is what keeps duplicates out of `value`.
    if (chosen.has(identityOf(target))) return;
    // The cast skips a check by the compiler: a parent whose `Target` has `details` must also set
    // `includeDetails`, or its items arrive without that field.
    onChange([...value, (includeDetails ? { ...target, details: null } : target) as Target]);
    setQuery('');
  }

  // The sheet shows exactly one of four things below the search field: the spinner, the error with
  // a retry, the text for no results, or the results. During a retry `hasFailed` is false and
  // `found` is still undefined, so the spinner replaces the error.
  return (
    <View style={styles.picker}>
      <Text style={styles.label}>{label}</Text>
      {value.length > 0 && (
        <View accessibilityLabel={`${label} انتخاب‌شده`} role="group" style={styles.chips}>
          {value.map((target) => (
            <Chip
              disabled={disabled}
              key={identityOf(target)}
              onRemove={() => onChange(value.filter((other) => identityOf(other) !== identityOf(target)))}
              target={target}
            />
          ))}
        </View>
      )}
      <Button
        accessibilityLabel={`${label} افزودن`}
        disabled={disabled}
        onPress={() => setIsOpen(true)}
        quiet
        ref={opener}
        style={styles.add}
        variant="secondary"
      >
        + افزودن
      </Button>
      <Sheet closeLabel="بستن" onClose={() => setIsOpen(false)} opener={opener} title={label} visible={isOpen}>
        <TextField
          accessibilityLabel={`${label} جست‌وجو`}
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          onChangeText={setQuery}
          placeholder="جست‌وجو در فهرست تأییدشده…"
          value={query}
        />
        {!found && !hasFailed && (
          <ActivityIndicator accessibilityLabel="در حال جست‌وجو" color={colors.aqua} style={styles.searching} />
        )}
        {hasFailed && (
          <Notice
            actionLabel="تلاش دوباره"
            message="جست‌وجوی فهرست انجام نشد. دوباره تلاش کن."
            onAction={retry}
            variant="danger"
          />
        )}
        {found?.length === 0 && <Text style={textStyles.mutedText}>مورد تأییدشده‌ای پیدا نشد.</Text>}
        {found && found.length > 0 && (
          <View style={styles.results}>
            {found.map((target) => (
              <Result
                isChosen={chosen.has(identityOf(target))}
                key={identityOf(target)}
                onPress={() => add(target)}
                target={target}
              />
            ))}
          </View>
        )}
      </Sheet>
    </View>
  );
}

type ChipProps = { target: CatalogueTarget; disabled: boolean; onRemove: () => void };

/**
 * `disabled` blocks the removal but leaves the chip readable. The name may shrink to one line,
 * while the remove button keeps its full touch size.
 */
function Chip({ target, disabled, onRemove }: ChipProps) {
  return (
    <View style={styles.chip}>
      <View style={styles.chipText}>
        <Text numberOfLines={1} style={textStyles.text}>
          {withDirectionMark(target.name_fa)}
        </Text>
        <Text style={textStyles.label}>{typeOf(target)}</Text>
      </View>
      <Pressable
        accessibilityLabel={`حذف ${target.name_fa}`}
        accessibilityRole="button"
        disabled={disabled}
        onPress={onRemove}
        style={({ pressed }) => [styles.remove, pressed && styles.pressed]}
      >
        <AppIcon color={colors.muted} name="close" size={18} />
      </Pressable>
    </View>
  );
}

type ResultProps = { target: CatalogueTarget; isChosen: boolean; onPress: () => void };

/**
 * Shows whether the item is selected, but leaves it to `add` to ignore a second press.
 */
function Result({ target, isChosen, onPress }: ResultProps) {
  // Stays empty if the item has no image address or `publicMediaUrl` gives none, and the row then
  // starts with the name.
  const picture = target.image_url && publicMediaUrl(target.image_url);
  return (
    <Pressable
      accessibilityLabel={`${target.name_fa}، ${typeOf(target)}`}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.result, isChosen && styles.chosenResult, pressed && styles.pressed]}
    >
      {picture ? <Media accessible={false} source={{ uri: picture }} style={styles.picture} /> : null}
      <View style={styles.names}>
        <Text style={textStyles.name}>{withDirectionMark(target.name_fa)}</Text>
        {target.name_en ? <Text style={textStyles.label}>{target.name_en}</Text> : null}
      </View>
      <Badge label={typeOf(target)} style={styles.type} tone="quiet" />
      {isChosen && <AppIcon accessibilityLabel="انتخاب‌شده" color={colors.aqua} name="check" size={20} />}
    </Pressable>
  );
}

/**
 * Read by the components at render time, when the module has finished loading, so it can stand
 * below them.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The remove button is sized by the minimum touch target, although its icon is only 18 wide.
 */
const styles = StyleSheet.create({
  picker: { gap: spacing[2] },
  label: { ...textStyles.text, fontWeight: typography.fontWeight.medium },
  chips: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.teal,
    borderRadius: radii.medium,
    maxWidth: '100%',
    paddingStart: spacing[3],
  },
  chipText: { flexShrink: 1, paddingVertical: spacing[1] },
  remove: {
    alignItems: 'center',
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
  add: { alignSelf: 'flex-start' },
  pressed: { opacity: 0.7 },
  searching: { padding: spacing[4] },
  results: { gap: spacing[2] },
  result: {
    ...RTL_ROW,
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[3],
    minHeight: 64,
    padding: spacing[2],
    paddingEnd: spacing[3],
  },
  chosenResult: { backgroundColor: colors.teal, borderColor: colors.aqua },
  picture: { borderRadius: radii.small, height: 44, width: 44 },
  names: { flex: 1 },
  type: { alignSelf: 'center' },
});
