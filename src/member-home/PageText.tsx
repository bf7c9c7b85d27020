import { Text, type TextProps } from 'react-native';
import { useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';

type PageTextProps = TextProps & { as?: keyof typeof textStyles };

/** Text for pages that can be Persian or English: follows the page's direction. */
export function PageText({ as = 'text', style, ...text }: PageTextProps) {
  return <Text {...text} style={[textStyles[as], useTextDirection(), style]} />;
}

export const CardHeading = ({ children }: { children: string }) => (
  <PageText accessibilityRole="header" aria-level={2} as="sectionTitle">
    {children}
  </PageText>
);
