/*
 * Renders the last step before the analysis: a card for each view, two consents, the submit button
 * and a sheet with the terms. Photos, consents and the failure come in as props, and changes go
 * out through the callbacks, so the caller owns the data. The one thing remembered here is whether
 * the sheet is open.
 */
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { Badge, Button, Card, Outcome, PageHeading, Sheet, Tile } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { PhotoClothingGuide } from '../capture/CaptureIntroduction';
import {
  type BodyPhotoSession,
  type BodyPhotoView,
  bodyPhotoViews,
  type PreparedBodyPhoto,
} from '../session/bodyPhotoRecords';
import { ConsentToggle } from './ConsentToggle';

/**
 * Two separate decisions: `processing` unlocks the submit button, whereas `training` is optional
 * and blocks nothing here.
 */
type Consents = { processing: boolean; training: boolean };

type CaptureReviewProps = {
  /**
   * The photos on the phone. A view without an entry may still have been uploaded, which is looked
   * up in `session`.
   */
  heldPhotos: Partial<Record<BodyPhotoView, PreparedBodyPhoto>>;
  /**
   * With null, no view counts as sent.
   */
  session: BodyPhotoSession | null;
  /**
   * Spread into `Outcome` as props, so the keys have to keep the names that it expects.
   */
  failure: { attempt: number | undefined; message: string | null };
  consents: Consents;
  /**
   * Receives both consents. The toggles copy the current ones and replace their own, so that
   * changing one doesn't reset the other.
   */
  onConsentsChange: (consents: Consents) => void;
  /**
   * Receives the view of the card whose button was pressed; this works for an uploaded photo as
   * well as for one on the phone.
   */
  onEdit: (view: BodyPhotoView) => void;
  onSubmit: () => void;
  onExit: () => void;
};

/** Shows the three photos before the analysis, and asks for the member's consents. */
export function CaptureReview({
  heldPhotos,
  session,
  failure,
  consents,
  onConsentsChange,
  onEdit,
  onSubmit,
  onExit,
}: CaptureReviewProps) {
  // Opened by the link in the processing consent and closed by the sheet. It stays here because
  // reading the terms changes neither consent.
  const [areTermsOpen, setAreTermsOpen] = useState(false);
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <View style={styles.heading}>
        <Badge dot label="BIOMETRIC SCAN REVIEW" />
        <PageHeading eyebrow={copy.eyebrow} title={copy.reviewTitle} />
      </View>
      <PhotoClothingGuide />
      <View accessibilityLabel={copy.summaryLabel} role="group" style={styles.photos}>
        {bodyPhotoViews.map((view) => (
          <ReviewedPhoto
            key={view}
            isSent={session?.photos.some((photo) => photo.view === view) ?? false}
            onEdit={() => onEdit(view)}
            uri={heldPhotos[view]?.uri}
            view={view}
          />
        ))}
      </View>
      <View style={styles.consents}>
        <ConsentToggle
          label={copy.processingConsentBefore}
          linkLabel={copy.processingTerms}
          onChange={(processing) => onConsentsChange({ ...consents, processing })}
          onLinkPress={() => setAreTermsOpen(true)}
          value={consents.processing}
        />
        <ConsentToggle
          label={copy.modelTraining}
          onChange={(training) => onConsentsChange({ ...consents, training })}
          value={consents.training}
        />
        <Text style={textStyles.label}>{copy.modelTrainingHint}</Text>
      </View>
      <View style={styles.actions}>
        <Button disabled={!consents.processing} label={copy.submit} onPress={onSubmit} />
        <Outcome {...failure} variant="danger" />
        <Button label={copy.close} onPress={onExit} variant="ghost" />
      </View>
      <Sheet
        closeLabel={copy.close}
        onClose={() => setAreTermsOpen(false)}
        title={copy.termsTitle}
        visible={areTermsOpen}
      >
        {[copy.termsOptional, copy.termsStorage, copy.termsNoDiagnosis, copy.termsTraining].map((paragraph) => (
          <Text key={paragraph} style={textStyles.text}>
            {paragraph}
          </Text>
        ))}
      </Sheet>
    </Screen>
  );
}

/**
 * `uri` takes precedence: with a picture to show, `isSent` has no effect. It just chooses the text
 * that stands in for a missing picture.
 */
type ReviewedPhotoProps = { view: BodyPhotoView; uri: string | undefined; isSent: boolean; onEdit: () => void };

/**
 * Covers three cases: a photo on the phone is shown, an uploaded one without a local file is
 * reported as already stored in the session, and otherwise the text says that none was recorded on
 * this device.
 */
function ReviewedPhoto({ view, uri, isSent, onEdit }: ReviewedPhotoProps) {
  const name = copy.views[view];
  return (
    <Card style={styles.card}>
      {uri ? (
        <Image
          accessible
          accessibilityLabel={fillPlaceholder(copy.previewAlt, 'view', name)}
          resizeMode="contain"
          source={{ uri }}
          style={styles.photo}
        />
      ) : (
        <Text style={[textStyles.text, RTL_CENTER_TEXT, styles.noPhoto]}>
          {`${name} ${isSent ? 'قبلاً در نشست امن ثبت شده است.' : 'در این دستگاه ثبت نشد.'}`}
        </Text>
      )}
      <Tile size={36} style={styles.check} icon="check" tone="filled" />
      <Button quiet label={fillPlaceholder(copy.retake, 'view', name)} onPress={onEdit} variant="secondary" />
    </Card>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * The photo takes the card's inner width and derives its height from the ratio: 1200 / 1620 is
 * about 0.74, so a width of 300 gives a height of 405. A picture of another shape is fitted inside
 * by `resizeMode="contain"` without being cropped. The check mark is placed with `end` rather than
 * `right`, so that it follows the reading direction.
 */
const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  heading: { gap: spacing[2] },
  photos: { gap: spacing[3] },
  card: { gap: spacing[3] },
  photo: {
    // Roughly the aspect ratio of a front photo without the part above the privacy line.
    aspectRatio: 1200 / 1620,
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.medium,
    width: '100%',
  },
  // Keeps the text clear of the check mark.
  noPhoto: { paddingHorizontal: spacing[7], paddingVertical: spacing[5] },
  check: { borderRadius: radii.pill, end: spacing[5], position: 'absolute', top: spacing[5] },
  consents: { gap: spacing[3] },
  actions: { gap: spacing[3] },
});
