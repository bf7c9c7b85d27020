import { type ComponentProps } from 'react';
import { Button } from '@/design/components/Button';
import { FirstMoment } from '@/design/components/FirstMoment';
import { useDirection } from '@/design/text/pageDirection';
import { PageHeading } from '@/design/components/PageHeading';
import { useWayBack } from './routing/useWayBack';

type OpenedPageHeadingProps = Omit<ComponentProps<typeof PageHeading>, 'action' | 'style'> & {
  /** For a page with steps of its own; left out, the button leaves the page. */
  onBack?: () => void;
};

const backLabels = { rtl: 'بازگشت', ltr: 'Back' };

/** Heads a page that opens over the tabs, with the visible way back. */
export function OpenedPageHeading({ onBack, ...heading }: OpenedPageHeadingProps) {
  const leave = useWayBack();
  const label = backLabels[useDirection(heading.direction)];
  const wayBack = (
    <>
      <Button variant="ghost" label={label} onPress={onBack ?? leave} />
      <FirstMoment />
    </>
  );
  return <PageHeading {...heading} action={wayBack} style={heading.supportingText ? actionAtTop : undefined} />;
}

/** Beside several lines of text the way back keeps the height that it has on every other page. */
export const actionAtTop = { alignItems: 'flex-start' } as const;
