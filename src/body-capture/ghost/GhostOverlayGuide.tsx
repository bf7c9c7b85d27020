/*
 * Draws the silhouette and the privacy line in proportion to the area it covers.
 * `getGhostOverlayLayout` supplies the numbers: the silhouette gets its scale and mirroring as a
 * transform, while the line arrives already scaled and mirrored, so it is placed beside the
 * silhouette and not inside it. The picture within the silhouette has a second transform, the
 * calibration of its image. That calibration's offset is a fraction of the height but `translateY`
 * takes pixels, so the height is measured on layout.
 */
import { useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { DirectionArea } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyPhotoCopy } from '../bodyPhotoCopy';
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { type GhostSideProfile } from './ghostGeometry';
import { getGhostOverlayLayout, resolveGhostOverlayVariant } from './ghostOverlayLayout';

const male: Record<BodyPhotoView, ImageSourcePropType> = {
  front: require('../../../assets/body-analysis/ghost/male-front.webp'),
  side: require('../../../assets/body-analysis/ghost/male-side.webp'),
  back: require('../../../assets/body-analysis/ghost/male-back.webp'),
};

/**
 * Indexed by variant, then by view. `neutral` is the same object as `male`, so a new picture for
 * one also appears for the other.
 */
export const ghostOverlayAssets = {
  male,
  female: {
    front: require('../../../assets/body-analysis/ghost/female-front.webp'),
    side: require('../../../assets/body-analysis/ghost/female-side.webp'),
    back: require('../../../assets/body-analysis/ghost/female-back.webp'),
  } as Record<BodyPhotoView, ImageSourcePropType>,
  neutral: male,
};

const LINE_LABEL = 'خط حفظ حریم خصوصی';

type GhostOverlayGuideProps = {
  view: BodyPhotoView;
  sex: string | null;
  sideProfile?: GhostSideProfile;
  ghostScale?: number;
};

/** Lies over the camera preview or a photo. Shows the silhouette, and the privacy line where the photo is cropped. */
export function GhostOverlayGuide({ view, sex, sideProfile, ghostScale }: GhostOverlayGuideProps) {
  // Stays 0 until the first layout, so the picture is drawn without its vertical offset until
  // then.
  const [height, setHeight] = useState(0);
  const variant = resolveGhostOverlayVariant(sex);
  const { assetCalibration, mirrored, privacyLine, scale } = getGhostOverlayLayout(
    view,
    ghostScale,
    sideProfile,
    variant,
  );
  // The direction is fixed to `ltr` so that `start` is the left edge, from which the line's x is
  // counted. At a scale of 0.75 the line's ends are 0.125 and 0.875, so `start` is 12.5% and
  // `width` 75%. The picture's offset precedes its own scale and isn't shrunk by it, which matches
  // the formula in `ghostPrivacyCutRatioForView`.
  return (
    <DirectionArea
      accessibilityLabel="راهنمای جایگیری بدن"
      direction="ltr"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={styles.overlay}
    >
      <View
        accessible
        accessibilityLabel={`شبح ${bodyPhotoCopy.views[view]}`}
        style={[styles.silhouette, { transform: [{ scaleX: mirrored ? -scale : scale }, { scaleY: scale }] }]}
      >
        <Image
          accessibilityLabel=""
          resizeMode="contain"
          source={ghostOverlayAssets[variant][view]}
          style={[
            styles.picture,
            {
              transform: [{ translateY: assetCalibration.translateYRatio * height }, { scale: assetCalibration.scale }],
            },
          ]}
        />
      </View>
      <View
        accessible
        accessibilityLabel={LINE_LABEL}
        style={[
          styles.line,
          {
            start: `${privacyLine.start.x * 100}%`,
            top: `${privacyLine.anchor.y * 100}%`,
            width: `${(privacyLine.end.x - privacyLine.start.x) * 100}%`,
          },
        ]}
      >
        <Text maxFontSizeMultiplier={1.3} style={[textStyles.label, RTL_CENTER_TEXT, styles.lineLabel]}>
          {LINE_LABEL}
        </Text>
      </View>
    </DirectionArea>
  );
}

const { colors, typography } = korvantaTokens;

/**
 * Touches pass through the overlay to what lies below, and a line above the frame is clipped. The
 * line itself is the top border; the rest of its height is room for the label.
 */
const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  silhouette: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  picture: { height: '100%', opacity: 0.48, width: '100%' },
  line: { borderTopColor: colors.aqua, borderTopWidth: 2, height: 28, position: 'absolute' },
  lineLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
