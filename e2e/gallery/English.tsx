import { Button, Card, EmptyState, Notice, PageHeading, StateSkeleton, SwitchRow, TextField } from '@/design';
import { DirectionArea } from '@/design/pageDirection';
import { Specimen, Specimens } from './Specimens';

/** A page that a member has switched to English: what stands in it is told once, by the area around it. */
export function English() {
  return (
    <Specimens title="صفحه انگلیسی">
      <Specimen name="همه چیز از چپ به راست">
        <DirectionArea direction="ltr" style={{ gap: 12 }}>
          <PageHeading eyebrow="This week" title="My Progress" supportingText="Three sessions left." />
          <Notice
            variant="danger"
            title="Not loaded"
            message="Could not load progress. Please try again."
            actionLabel="Try again"
            onAction={() => {}}
          />
          <Card>
            <TextField label="Subject" hint="A few words are enough." required />
            <SwitchRow label="Send me the reply by e-mail" value onValueChange={() => {}} />
            <Button label="Send" />
          </Card>
          <EmptyState title="No requests yet">What you ask the support team stays here.</EmptyState>
          <StateSkeleton variant="row" />
        </DirectionArea>
      </Specimen>
    </Specimens>
  );
}
