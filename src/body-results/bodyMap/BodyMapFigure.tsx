/*
 * Draws the body map as a stack of layers that share one frame: a glow, the body picture, the
 * highlight of the selected area, and the tappable outlines with their accessible buttons. The
 * component holds no selection itself: a press passes the area's name to `onSelect`, and the
 * highlight changes once the parent passes a new `selectedArea`. The layers line up because each
 * is stretched over the whole frame, whose proportions come from `BODY_MAP_BOX`.
 */
import { Image, Pressable, StyleSheet, View } from 'react-native';
import Svg, { Defs, Ellipse, Mask, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { korvantaTokens } from '@/design/tokens';
import { bodyResultAssets } from '../bodyResultAssets';
import { bodyAreaLabel, bodyRegionClassificationLabel } from '../bodyResultCopy';
import { type TappableRegion } from './bodyMapFindings';
import { BODY_MAP_BOX, type BodyMapSex, type BodyMapView, bodyMapVisualMask, drawnSex } from './bodyMapRegions';
import { type BodyMapReach, bodyMapReach } from './bodyMapReach';

/**
 * The neutral body keeps its own name here although `drawnSex` gives it the male picture, so the
 * spoken label and the drawing differ on purpose of the data passed in.
 */
export const bodyMapSexNames: Record<BodyMapSex, string> = { male: 'مرد', female: 'زن', neutral: 'خنثی' };

type BodyMapFigureProps = {
  sex: BodyMapSex;
  view: BodyMapView;
  /**
   * Painted in this order, so where two outlines overlap, the later one lies on top and gets the
   * tap.
   */
  regions: readonly TappableRegion[];
  selectedArea: string | null;
  /**
   * Called on each press, also when the area is already selected; whether that clears the
   * selection is up to the parent.
   */
  onSelect: (area: string) => void;
};

/** The front or the back of the body; a tap on an area highlights it. */
export function BodyMapFigure({ sex, view, regions, selectedArea, onSelect }: BodyMapFigureProps) {
  const label = `نمای ${bodyPhotoCopy.views[view]} نقشه بدن ${bodyMapSexNames[sex]}`;
  // Undefined if nothing is selected or if this view has no outline for the area, for example
  // `chest` after a switch to the back. The highlight layer is then left out.
  const mask = selectedArea === null ? undefined : bodyMapVisualMask(sex, view, selectedArea);
  // Ids in an SVG are looked up by name, on the web across the whole page, so sex, view and area
  // are all part of it, as in `body-analysis-map-mask-male-front-chest`.
  const maskId = `body-analysis-map-mask-${[sex, view, selectedArea].join('-')}`;
  return (
    <View style={styles.frame}>
      <Glow />
      <Image
        accessible
        accessibilityLabel={label}
        resizeMode="stretch"
        source={bodyResultAssets.map[drawnSex(sex)][view]}
        style={styles.layer}
        testID="body-analysis-map-image"
      />
      {mask && (
        <View style={[styles.layer, styles.passive]} testID={`body-analysis-map-mask-${selectedArea}`}>
          <Svg {...box}>
            <Defs>
              <Mask id={maskId} maskUnits="userSpaceOnUse" {...wholeBox}>
                <Rect {...wholeBox} fill="black" />
                {mask.paths.map((path) => (
                  <Path key={path.transform ?? ''} {...path} fill="white" />
                ))}
              </Mask>
            </Defs>
            <Rect {...wholeBox} fill={HIGHLIGHT} fillOpacity={0.78} mask={`url(#${maskId})`} />
          </Svg>
        </View>
      )}
      <View accessibilityLabel={`ناحیه‌های تعاملی ${label}`} role="group" style={[styles.layer, styles.open]}>
        <Svg {...box} pointerEvents="box-none">
          {regions.map(({ area, id, d }) => (
            <Path
              key={id}
              d={d}
              fill={HIGHLIGHT}
              fillOpacity={area === selectedArea ? 0.04 : 0.01}
              onPress={() => onSelect(area)}
              testID={`body-analysis-map-hit-region-${area}`}
            />
          ))}
        </Svg>
        {/* Buttons for screen readers and the keyboard, which can't reach an SVG path. Touches pass through. */}
        {regions.map(({ area, region }) => (
          <Pressable
            key={area}
            accessibilityLabel={regionLabel(region)}
            accessibilityRole="button"
            onPress={() => onSelect(area)}
            style={[styles.passive, styles.reach, shareOfBox(bodyMapReach[area]!)]}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * An unknown classification gives an empty string, so the label then ends after the dash.
 */
const regionLabel = ({ area, display_classification }: TappableRegion['region']) =>
  `${bodyAreaLabel(area)} — ${bodyRegionClassificationLabel(display_classification)}`;

/**
 * Turns map coordinates into percentages, so that a button keeps its place at any size of the
 * frame. For the chest, [310, 256, 538, 386], `start` is (853 - 538) / 853, about 36.9%, `top` is
 * 20%, `width` about 26.7% and `height` about 10.2%.
 */
function shareOfBox([left, top, right, bottom]: BodyMapReach) {
  const across = (length: number) => `${(length / BODY_MAP_BOX.width) * 100}%` as const;
  const down = (length: number) => `${(length / BODY_MAP_BOX.height) * 100}%` as const;
  // The map measures from the left, but `start` is the right edge, because the page is right-to-left.
  return {
    start: across(BODY_MAP_BOX.width - right),
    top: down(top),
    width: across(right - left),
    height: down(bottom - top),
  };
}

/**
 * A soft light that fades from 18% opacity in the middle to nothing at the rim. The ellipse is
 * centred at 45% of the height with a radius of 45%, so it ends at 90%. It takes no touches.
 */
function Glow() {
  return (
    <View style={[styles.layer, styles.passive]}>
      <Svg {...box}>
        <Defs>
          <RadialGradient id="body-analysis-map-glow">
            <Stop offset="0" stopColor={HIGHLIGHT} stopOpacity={0.18} />
            <Stop offset="1" stopColor={HIGHLIGHT} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Ellipse cx="50%" cy="45%" fill="url(#body-analysis-map-glow)" rx="50%" ry="45%" />
      </Svg>
    </View>
  );
}

const { colors, radii } = korvantaTokens;

/**
 * Shared by the glow, the highlight and the hit outlines. The outlines use it at 1% or 4% opacity,
 * so the visible highlight comes from the masked rectangle.
 */
const HIGHLIGHT = colors.aqua;

const { width, height } = BODY_MAP_BOX;
/**
 * With `none`, the drawing stretches to its container just as the picture does with
 * `resizeMode="stretch"`. Any other setting could shift the outlines against the picture.
 */
const box = { height: '100%', preserveAspectRatio: 'none', viewBox: `0 0 ${width} ${height}`, width: '100%' } as const;
/**
 * Covers the full coordinate system. The mask paints it black, which hides, and the area's paths
 * white, which lets the coloured rectangle through.
 */
const wholeBox = { height, width, x: 0, y: 0 };

const styles = StyleSheet.create({
  frame: {
    aspectRatio: width / height,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    overflow: 'hidden',
    width: '100%',
  },
  layer: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
  passive: { pointerEvents: 'none' },
  open: { pointerEvents: 'box-none' },
  reach: { borderRadius: radii.medium, position: 'absolute' },
});
