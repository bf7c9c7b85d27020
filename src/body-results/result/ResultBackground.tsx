/*
 * Draws the supporting sections of a result: a disclaimer card, a disclosure with the photos and a
 * disclosure with technical details. The three components don't depend on each other and keep no
 * state; they combine props with shared copy. The tokens and styles they use are constants set
 * further down the module, which works because the functions read them only while rendering.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { bodyAnalysisCopy, bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoAnalysis, type BodyPhotoItem } from '@/body-capture/session/bodyPhotoRecords';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { AppIcon, Card, DisclosureCard } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { percentText } from '../percentText';
import { type BodyPhotoUris } from '../photos/privateBodyPhotos';
import { photosAcceptedText } from './resultTexts';

export function PrivacyDisclaimer() {
  const { title, body } = bodyAnalysisCopy.disclaimer;
  return (
    <Card style={styles.disclaimer} variant="glass">
      <View style={[RTL_ROW, styles.heading]}>
        <AppIcon color={colors.aqua} name="shield" />
        <Text accessibilityRole="header" aria-level={2} style={[textStyles.name, styles.title]}>
          {title}
        </Text>
      </View>
      <Text style={textStyles.mutedText}>{body}</Text>
    </Card>
  );
}

const { photoAlt, photosLabel } = bodyPhotoCopy.results;

/**
 * Each photo gets an equal share of the row. `uris` is looked up by view, not by photo id, so the
 * view decides which picture appears. Without a URI, the frame holds a text instead of the image
 * and the caption stays, so the row keeps its layout.
 */
export function PhotoDetails({ photos, uris }: { photos: readonly BodyPhotoItem[]; uris: BodyPhotoUris }) {
  return (
    <DisclosureCard icon="shield" summary={photosLabel} title={photosLabel}>
      <View style={[RTL_ROW, styles.photos]}>
        {photos.map(({ id, view }) => (
          <View key={id} style={styles.photo}>
            <View style={styles.frame}>
              {uris[view] ? (
                <Image
                  accessible
                  accessibilityLabel={fillPlaceholder(photoAlt, 'view', bodyPhotoCopy.views[view])}
                  resizeMode="contain"
                  source={{ uri: uris[view] }}
                  style={styles.picture}
                />
              ) : (
                <Text style={[textStyles.label, RTL_CENTER_TEXT]}>محافظت‌شده</Text>
              )}
            </View>
            <Text style={[textStyles.label, RTL_CENTER_TEXT]}>{bodyPhotoCopy.views[view]}</Text>
          </View>
        ))}
      </View>
    </DisclosureCard>
  );
}

/**
 * Only these two sources have a name of their own. For any other value, or none,
 * `ResultDetailsDisclosure` names artificial intelligence as the source.
 */
const sources = new Map([
  ['coach', 'مربی'],
  ['doctor', 'پزشک'],
]);

export function ResultDetailsDisclosure({ analysis }: { analysis: BodyPhotoAnalysis }) {
  const { overall_confidence, photo_validation: validation, result_source } = analysis;
  // The lines are also the React keys, so they have to differ from one another. The two about the
  // photos are added only if there is a validation: four lines without it, six with it. The
  // confidence of the photo check is a separate figure from the overall one.
  const lines = [
    'پردازش نتیجه برای این تحلیل ثبت شده است.',
    'ساختار دادهٔ نتیجه با موفقیت اعتبارسنجی شده است.',
    `منبع نتیجه: ${sources.get(result_source ?? '') ?? 'هوش مصنوعی'}`,
    `اطمینان کلی: ${percentText(overall_confidence)}`,
    ...(validation ? [photosAcceptedText(validation), `اطمینان بررسی عکس: ${percentText(validation.confidence)}`] : []),
  ];
  return (
    <DisclosureCard icon="shield" summary="اطلاعات فنی و وضعیت کیفیت ورودی، برای بررسی بیشتر" title="جزئیات فنی نتیجه">
      {lines.map((line) => (
        <Text key={line} style={textStyles.text}>
          {line}
        </Text>
      ))}
    </DisclosureCard>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * `aspectRatio` derives the height of a frame from its width, so one that is 100 wide is 150 high,
 * whether it holds a picture or the text. The picture fills the frame, and `contain` shows it
 * uncropped, with the frame's background beside it if the proportions differ.
 */
const styles = StyleSheet.create({
  disclaimer: { gap: spacing[2] },
  heading: { alignItems: 'center', gap: spacing[2] },
  title: { flexShrink: 1 },
  photos: { gap: spacing[2] },
  photo: { flex: 1, gap: spacing[1] },
  frame: {
    aspectRatio: 2 / 3,
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.small,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  picture: { height: '100%', width: '100%' },
});
