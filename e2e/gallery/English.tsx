/*
 * Puts many components of the design system on one left-to-right page inside the otherwise Persian
 * gallery, so that a component that ignores the direction stands out. It keeps no state: the
 * selections are fixed and the handlers are empty, so tapping a period or the switch changes no
 * value. The title and the specimen's name are outside the `DirectionArea` and stay in Persian.
 */
import { View } from 'react-native';
import {
  Badge,
  Button,
  Card,
  DisclosureCard,
  EmptyState,
  FilterPills,
  LabelValueRow,
  MetricStrip,
  Notice,
  PageHeading,
  SectionHeader,
  SegmentedControl,
  StateLabel,
  StateSkeleton,
  SwitchRow,
  TextField,
} from '@/design';
import { DirectionArea } from '@/design/text/pageDirection';
import { Specimen, Specimens } from './Specimens';

/**
 * Used by both the segmented control and the filter pills. They select `week` and `month`, so each
 * of the two options is seen selected once and unselected once.
 */
const periods = [
  { value: 'week', label: 'This week' },
  { value: 'month', label: 'Last month' },
];

/** A page in English. Its components take their direction only from the surrounding `DirectionArea`. */
export function English() {
  // Everything that should be left-to-right has to be inside the `DirectionArea`; a component
  // added next to it would keep the direction of the gallery.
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
          <SectionHeader small eyebrow="Today" title="Workouts" trailing={<Badge label="3 left" />} />
          <SegmentedControl options={periods} selectedValue="week" onChange={() => {}} accessibilityLabel="Period" />
          <FilterPills options={periods} selectedValue="month" onChange={() => {}} accessibilityLabel="Filter" />
          <DisclosureCard defaultExpanded icon="scale" title="Weight" summary="Last seven days">
            <View>
              <LabelValueRow label="Change" value="-0.3 kg" />
              <LabelValueRow divided label="Plan" value={<StateLabel state="done" label="Approved" />} />
            </View>
            <MetricStrip
              items={[
                { label: 'First', value: '68.1 kg' },
                { label: 'Last', value: '67.8 kg' },
              ]}
            />
          </DisclosureCard>
          <EmptyState title="No requests yet">What you ask the support team stays here.</EmptyState>
          <StateSkeleton variant="row" />
        </DirectionArea>
      </Specimen>
    </Specimens>
  );
}
