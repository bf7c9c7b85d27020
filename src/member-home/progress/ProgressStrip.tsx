/*
 * Shows a row of options as tabs or as period buttons and reports presses to the parent, which
 * owns the selection. A ref follows the selected option, and the strip scrolls to it after a
 * layout and whenever the selection or the direction changes. Both kinds share the scrolling and
 * pressing, but differ in their looks and in what a screen reader is told.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { Pressable, type Role, ScrollView, StyleSheet, type View } from 'react-native';
import { announcedChoice, announcedState } from '@/design/accessibility/announcedState';
import { centreInStrip } from '@/design/components/centreInStrip';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';

/**
 * `Id` ties the three together: the callback receives the same union of ids that the items use, so
 * a state setter can be passed directly.
 */
type ProgressStripProps<Id extends string> = {
  items: readonly { id: Id; label: string; disabled?: boolean }[];
  selectedId: Id;
  onSelect: (id: Id) => void;
  /** The selected tab is underlined, the selected period has a raised background. */
  kind: 'tabs' | 'periods';
  accessibilityLabel?: string;
};

/** Options in a horizontally scrolling strip as wide as the page. Keeps the selected one in view. */
export function ProgressStrip<Id extends string>({ kind, ...props }: ProgressStripProps<Id>): ReactNode {
  const { items, selectedId, onSelect, accessibilityLabel } = props;
  const direction = useDirection();
  const strip = useRef<ScrollView>(null);
  // Attached to the selected option alone. When the selection moves, React moves the ref before
  // effects run, so the effect below finds the new option.
  const selected = useRef<View>(null);
  // Used twice, because the effect may run before the strip has been measured, and a layout
  // doesn't happen on every new selection.
  const showSelected = () => centreInStrip(strip.current, selected.current);
  // The direction counts too: it is the key of the scroll view, so a change mounts a new one,
  // which has lost its scroll position.
  useEffect(showSelected, [selectedId, direction]);
  const isTabs = kind === 'tabs';
  return (
    <ScrollView
      key={direction}
      ref={strip}
      accessibilityLabel={accessibilityLabel}
      contentContainerStyle={[styles.items, isTabs && styles.tabs, getRowDirectionStyle(direction)]}
      horizontal
      onLayout={showSelected}
      role={(isTabs ? 'tablist' : 'group') satisfies Role}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    >
      {items.map(({ id, label, disabled = false }) => {
        const isSelected = id === selectedId;
        // Tabs announce a selected state, while periods are buttons that announce a choice.
        // Pressing the selected option does nothing, so the parent isn't called without a change.
        return (
          <Pressable
            key={id}
            ref={isSelected ? selected : undefined}
            accessibilityLabel={label}
            accessibilityRole={isTabs ? 'tab' : 'button'}
            {...announcedState({ selected: isTabs ? isSelected : undefined, disabled })}
            {...(!isTabs && announcedChoice(isSelected))}
            disabled={disabled}
            onPress={() => isSelected || onSelect(id)}
            style={({ pressed }) => [
              styles.item,
              isTabs ? styles.tab : styles.period,
              isSelected && (isTabs ? styles.selectedTab : styles.selectedPeriod),
              pressed && styles.pressed,
              disabled && styles.disabled,
            ]}
          >
            <PageText as="mutedText" style={isSelected && styles.selectedLabel}>
              {label}
            </PageText>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The negative margin lets the strip run to the screen's edges, and the equal padding inside
 * brings the options back in line with the page. Every tab has a border, transparent until
 * selected, so the label doesn't move when the underline appears.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, marginHorizontal: -layout.screenPadding },
  items: { flexGrow: 1, paddingHorizontal: layout.screenPadding },
  // Less than the page's padding, because each tab adds its own.
  tabs: { borderBottomColor: colors.line, borderBottomWidth: 1, paddingHorizontal: spacing[2] },
  item: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
  },
  tab: { borderBottomColor: 'transparent', borderBottomWidth: 2, paddingHorizontal: 10 },
  period: { borderRadius: radii.pill, paddingHorizontal: spacing[4] },
  selectedTab: { borderBottomColor: colors.aqua },
  selectedPeriod: { backgroundColor: colors.surfaceRaised },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.35 },
  selectedLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
