/*
 * Shows cinematic surfaces, cards, a picture and a video, each with short sample content. Two
 * constant tables supply the variants, and the component maps over them, so a new variant needs
 * only a new row. The pressable card is written out separately because it also needs a label and a
 * handler.
 */
import { StyleSheet, View } from 'react-native';
import { Button, Card, CinematicSurface, Media, SectionHeader } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { BodyText } from './BodyText';
import { Specimen, Specimens } from './Specimens';

/**
 * Here and below, "as const" keeps each variant as a literal type instead of widening it to
 * string, which a prop limited to certain names would refuse.
 */
const cards = [
  { variant: 'default', text: 'کارت ساده' },
  { variant: 'raised', text: 'کارت برجسته' },
  { variant: 'hero', text: 'کارت اصلی' },
  { variant: 'glass', text: 'کارت شیشه‌ای' },
] as const;

/**
 * Accent does two jobs: it is passed to the surface, and it decides whether the start button
 * appears. The variant is also the React key, so it must be unique in the table.
 */
const surfaces = [
  { variant: 'hero', accent: true, title: 'تمرین امروز', text: 'پایین‌تنه، ۵ حرکت، حدود ۴۵ دقیقه.' },
  { variant: 'default', accent: false, title: 'تغذیه امروز', text: '۱۴۲۰ کالری تا هدف مانده است.' },
  { variant: 'quiet', accent: false, title: 'یادآوری', text: 'اندازه‌گیری هفتگی جمعه است.' },
] as const;

const picture = require('../../assets/branding/app-icon.png');
/**
 * The clip is wrapped in an object with a uri, unlike the picture above, which is passed as
 * require returns it.
 */
const video = { uri: require('./lift.webm') };

export function Surfaces() {
  return (
    <Specimens title="سطح‌ها">
      {surfaces.map(({ variant, accent, title, text }) => (
        <Specimen key={variant} name={`سطح ${title}`}>
          <CinematicSurface variant={variant} accent={accent}>
            <View style={styles.surfaceContent}>
              <SectionHeader title={title} />
              <BodyText>{text}</BodyText>
              {accent && <Button label="شروع تمرین" />}
            </View>
          </CinematicSurface>
        </Specimen>
      ))}
      <Specimen name="کارت‌ها">
        {cards.map(({ variant, text }) => (
          <Card key={variant} variant={variant}>
            <BodyText>{text}</BodyText>
          </Card>
        ))}
        <Card variant="interactive" accessibilityLabel="کارت فشردنی" onPress={() => {}}>
          <BodyText>کارت فشردنی</BodyText>
        </Card>
      </Specimen>
      <Specimen name="تصویر">
        <Media source={picture} accessibilityLabel="نشان کروانتا" style={styles.picture} />
      </Specimen>
      <Specimen name="ویدیو">
        <Media kind="video" source={video} accessibilityLabel="نمایش حرکت" autoplay loop />
      </Specimen>
    </Specimens>
  );
}

const styles = StyleSheet.create({
  surfaceContent: { gap: korvantaTokens.spacing[3], padding: korvantaTokens.spacing[5] },
  picture: { height: 200, width: '100%' },
});
