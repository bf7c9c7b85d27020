import { Text, type TextProps } from 'react-native';
import { useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';

type PageTextProps = TextProps & { as?: keyof typeof textStyles };

/** A text of a page that may be English. */
export function PageText({ as = 'text', style, ...text }: PageTextProps) {
  return <Text {...text} style={[textStyles[as], useTextDirection(), style]} />;
}

/** The heading of a card of such a page. */
export const CardHeading = ({ children }: { children: string }) => (
  <PageText accessibilityRole="header" aria-level={2} as="sectionTitle">
    {children}
  </PageText>
);
