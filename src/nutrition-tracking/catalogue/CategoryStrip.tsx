/*
 * Puts filter pills into a horizontal scroll view that is wider than the padded page around it.
 * The selection belongs to the parent, which passes the chosen value in and receives changes
 * through the callback.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { FilterPills } from '@/design';
import { korvantaTokens } from '@/design/tokens';

type CategoryStripProps = {
  label: string;
  options: readonly { value: string; label: string }[];
  selected: string;
  onChange: (category: string) => void;
  testID?: string;
};

/** A scrolling row of category filters that runs to the edges of the page. */
export function CategoryStrip({ label, options, selected, onChange, testID }: CategoryStripProps) {
  return (
    <View>
      <ScrollView
        contentContainerStyle={styles.content}
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        testID={testID}
      >
        <FilterPills
          accessibilityLabel={label}
          onChange={onChange}
          options={options}
          selectedValue={selected}
          style={styles.pills}
        />
      </ScrollView>
    </View>
  );
}

/**
 * Used twice, and the two must match: the negative margin stretches the strip to the page edges,
 * and the same padding inside brings the pills back in line with the page content.
 */
const EDGE = korvantaTokens.layout.screenPadding;

const styles = StyleSheet.create({
  strip: { marginHorizontal: -EDGE },
  content: { direction: 'rtl', paddingHorizontal: EDGE },
  pills: { flexWrap: 'nowrap', marginVertical: 0 },
});
