/*
 * Shows two pressable cards in a two-column layout, one for food logging and one for the food
 * catalogue. Navigation is left to the parent: a press only calls the callback that was passed in.
 * Both cards are drawn by Tool, so they differ just in icon, colour, texts and variant.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { CellRows } from '@/design/components/CellRows';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type NutritionDailyToolsProps = { onOpenTracking: () => void; onOpenCatalogue: () => void };

/** The links to food logging and the catalogue, shown with or without a plan. */
export function NutritionDailyTools({ onOpenTracking, onOpenCatalogue }: NutritionDailyToolsProps) {
  // CellRows gets the label texts and their font size apart from the cells. The texts therefore
  // have to repeat the labels below, and the size has to be that of the style which Tool gives its
  // label.
  return (
    <CellRows
      cells={[
        <Tool
          key="tracking"
          color={colors.aqua}
          icon="nutrition"
          label="ثبت تغذیه"
          onPress={onOpenTracking}
          subtitle="دستی یا با عکس"
          variant="hero"
        />,
        <Tool
          key="catalogue"
          color={colors.amber}
          icon="foodLog"
          label="کاتالوگ"
          onPress={onOpenCatalogue}
          subtitle="مرجع مواد غذایی"
          variant="interactive"
        />,
      ]}
      columns={2}
      fontSize={textStyles.name.fontSize}
      gap={spacing[3]}
      inset={spacing[4]}
      texts={['ثبت تغذیه', 'کاتالوگ']}
    />
  );
}

type ToolProps = {
  icon: AppIconName;
  color: string;
  label: string;
  subtitle: string;
  variant: 'hero' | 'interactive';
  onPress: () => void;
};

function Tool({ icon, color, label, subtitle, variant, onPress }: ToolProps) {
  return (
    <Card accessibilityLabel={label} onPress={onPress} style={styles.tool} variant={variant}>
      <View style={[styles.icons, getRowDirectionStyle()]}>
        <AppIcon color={color} name={icon} size={iconSize.lg} />
        <AppIcon color={colors.muted} name="arrowLeft" size={iconSize.sm} />
      </View>
      <Text style={textStyles.name}>{label}</Text>
      <Text style={textStyles.label}>{subtitle}</Text>
    </Card>
  );
}

/**
 * The components above read these only when they render, after the module has loaded. The styles
 * below read spacing at once, so they can't move above this line.
 */
const { colors, iconSize, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  tool: { flexGrow: 1 },
  icons: { alignItems: 'center', justifyContent: 'space-between', marginBottom: spacing[3] },
});
