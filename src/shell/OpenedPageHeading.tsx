import { type ComponentProps } from 'react';
import { Button } from '@/design/components/Button';
import { DoublePressShield } from '@/design/components/DoublePressShield';
import { useDirection } from '@/design/text/pageDirection';
import { PageHeading } from '@/design/components/PageHeading';
import { useGoBack } from './routing/useGoBack';

type OpenedPageHeadingProps = Omit<ComponentProps<typeof PageHeading>, 'action' | 'style'> & {
  /** Goes back one step on a page with several steps. By default the button leaves the page. */
  onBack?: () => void;
};

const backLabels = { rtl: 'بازگشت', ltr: 'Back' };

/** The heading of a page that covers the tabs, with a back button. */
export function OpenedPageHeading({ onBack, ...heading }: OpenedPageHeadingProps) {
  const leave = useGoBack();
  const label = backLabels[useDirection(heading.direction)];
  const wayBack = (
    <>
      <Button variant="ghost" label={label} onPress={onBack ?? leave} />
      <DoublePressShield />
    </>
  );
  return <PageHeading {...heading} action={wayBack} style={heading.supportingText ? actionAtTop : undefined} />;
}

/** For a heading with several lines: keeps the button beside the first line instead of in the middle. */
export const actionAtTop = { alignItems: 'flex-start' } as const;
