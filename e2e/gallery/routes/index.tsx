/*
 * Stacks a page heading and the gallery's sections in one column inside the shared screen frame.
 * The route takes no props and keeps no state, and it hands nothing to the sections, so each must
 * bring its own sample data and states. The order of the elements here is the order on the page.
 */
import { StyleSheet, View } from 'react-native';
import { PageHeading } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { Choices } from '../Choices';
import { Controls } from '../Controls';
import { Dates } from '../Dates';
import { English } from '../English';
import { FactsAndStates } from '../FactsAndStates';
import { Feedback } from '../Feedback';
import { Forms } from '../Forms';
import { Headings } from '../Headings';
import { Numbers } from '../Numbers';
import { Outcomes } from '../Outcomes';
import { Queries } from '../Queries';
import { Surfaces } from '../Surfaces';
import { Windows } from '../Windows';

/** Shows the components of the design system in their various states, with texts as in the app. */
export default function GalleryRoute() {
  return (
    <Screen>
      <View style={styles.page}>
        <PageHeading
          compact={false}
          eyebrow="سامانه طراحی"
          title="نگارخانه کروانتا"
          supportingText="همه اجزا در همه حالت‌ها، کنار هم."
        />
        <Headings />
        <Controls />
        <Choices />
        <Forms />
        <Dates />
        <Feedback />
        <Outcomes />
        <Queries />
        <Windows />
        <Numbers />
        <FactsAndStates />
        <Surfaces />
        <English />
      </View>
    </Screen>
  );
}

/**
 * The gap separates the sections, while the padding adds room only above the first and below the
 * last.
 */
const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[7], paddingVertical: korvantaTokens.spacing[5] },
});
