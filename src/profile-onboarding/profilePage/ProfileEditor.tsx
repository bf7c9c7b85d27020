/*
 * Runs the profile page: an overview with the photo on top and one editable section at a time
 * below. `useProfileEdit` holds the data, the forms and the saving, while this component decides
 * which section is open, how back steps through them and where the page scrolls. Saving applies to
 * the open section and, if it doesn't go ahead, leads to the first invalid field. While a save is
 * running, both ways back and the section switch are held.
 */
import { useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { Button, Outcome } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { useShowFirstInvalidField } from '@/design/components/invalidFields';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { OpenedPageHeading } from '@/shell/OpenedPageHeading';
import { useGoBack } from '@/shell/routing/useGoBack';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { NutritionSection } from './NutritionSection';
import { PersonalSection } from './PersonalSection';
import { type ProfileScreenData } from './profileData';
import { type ProfileSection } from './profileEdit';
import { profileErrorMessage } from './profileErrorMessage';
import { ProfileMeasurements } from './ProfileMeasurements';
import { ProfileOverviewCard } from './ProfileOverviewCard';
import { ProfilePhotoControl } from './ProfilePhotoControl';
import { ProfileSectionProgress } from './ProfileSectionProgress';
import { TrainingSection } from './TrainingSection';
import { useProfileEdit } from './useProfileEdit';

export function ProfileEditor({ loaded }: { loaded: ProfileScreenData }) {
  const leave = useGoBack();
  const { user } = useMobileAuth();
  const catalogue = useApi(createNutritionCatalogueApi);
  const { data, forms, save, isSaving, isSaved, outcome, setPhoto, clearMessages } = useProfileEdit(loaded);
  const [section, setSection] = useState<ProfileSection>('personal');
  const scroll = useRef<ScrollView>(null);
  const form = useRef<View>(null);
  // Searches within the view that `form` points to, which wraps the open section but not the
  // overview or the photo.
  const showFirstInvalidField = useShowFirstInvalidField(form);
  /** The vertical offset of the open section, and whether to scroll there after the next layout. */
  const sectionScroll = useRef({ y: 0, isWanted: false });

  // The personal section is always there and comes first; the others appear only when their data
  // exists. Stepping back follows this order.
  const sections: ProfileSection[] = [
    'personal',
    ...(data.profile ? (['training'] as const) : []),
    ...(data.nutrition ? (['nutrition'] as const) : []),
  ];
  const position = sections.indexOf(section);

  // Messages belong to the section that was just saved, so they are cleared before another one
  // shows.
  function open(next: ProfileSection) {
    setSection(next);
    clearMessages();
  }

  // Returns whether the step was dealt with. During a save it answers true without moving, so the
  // press is used up and the page stays open.
  function stepBack() {
    if (isSaving) return true;
    // False at the first section tells the second button to leave the page. A section that isn't
    // in the list has position -1 and is treated the same way.
    if (position <= 0) return false;
    open(sections[position - 1]!);
    return true;
  }
  useAndroidBackHandler('wizard', stepBack);

  function showSection() {
    scroll.current?.scrollTo({ y: sectionScroll.current.y, animated: true });
    // Reset after scrolling, or each later layout change would pull the page back to the section
    // while the person is reading or typing.
    sectionScroll.current.isWanted = false;
  }

  function edit() {
    // Set before the section changes, so the layout that follows finds the request. It lives in a
    // ref, so setting it doesn't render again.
    sectionScroll.current.isWanted = true;
    // Scrolls from here if the layout stays the same, because `onLayout` isn't called then.
    if (section === 'personal' && !isSaved) requestAnimationFrame(showSection);
    // Opening the section also clears a shown message; both can change the layout, and `onLayout`
    // then does the scrolling.
    open('personal');
  }

  return (
    <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading" scrollRef={scroll}>
      <OpenedPageHeading onBack={() => isSaving || leave()} title="پروفایل ورزشی" />
      <ProfileOverviewCard
        email={user?.email}
        mode={data.mode}
        onEdit={edit}
        profile={data.profile}
        shared={data.shared}
      />
      <ProfilePhotoControl
        label={data.shared.display_name ?? ''}
        onChanged={setPhoto}
        photoUrl={data.shared.profile_photo_url}
      />
      {section === 'personal' && <ProfileMeasurements shared={data.shared} />}
      <View
        onLayout={({ nativeEvent }) => {
          // The new offset is stored first because `showSection` reads it from the ref.
          sectionScroll.current.y = nativeEvent.layout.y;
          if (sectionScroll.current.isWanted) showSection();
        }}
        ref={form}
        style={styles.section}
      >
        <ProfileSectionProgress disabled={isSaving} onChange={open} sections={sections} selected={section} />
        {section === 'personal' && (
          <PersonalSection control={forms.personal.control} hasCircumferences={data.profile !== null} />
        )}
        {section === 'training' && <TrainingSection {...forms.training} />}
        {section === 'nutrition' && (
          <NutritionSection control={forms.nutrition.control} searchOptions={catalogue.getOptions} />
        )}
        <Outcome
          attempt={outcome?.at}
          message={outcome?.error ? profileErrorMessage(outcome.error) : isSaved && 'تغییرات ذخیره شد.'}
          variant={outcome?.error ? 'danger' : 'success'}
        />
        <View style={styles.buttons}>
          <Button
            label="ذخیره تغییرات"
            loading={isSaving}
            onPress={() => save(section) || showFirstInvalidField()}
            style={styles.button}
          />
          <Button
            disabled={isSaving}
            label={position > 0 ? 'بازگشت' : 'بستن'}
            onPress={() => stepBack() || leave()}
            variant="secondary"
          />
        </View>
      </View>
      <AccountPrivacyLinks />
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  section: { gap: spacing[4] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3] },
  button: { flexGrow: 1 },
});
