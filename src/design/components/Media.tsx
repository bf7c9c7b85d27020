import { Image, type ImageProps, StyleSheet } from 'react-native';
import { korvantaTokens } from '../tokens';
import { VideoMedia } from './VideoMedia';
import { type VideoMediaProps } from './VideoMedia.types';

type PictureProps = ImageProps & { kind?: 'image' };
type MediaProps = PictureProps | (VideoMediaProps & { kind: 'video' });

/** A picture or video that covers its frame. The caller provides what is shown while it loads or after it failed. */
export function Media(props: MediaProps) {
  if (props.kind === 'video') {
    const { kind, style, ...video } = props;
    return <VideoMedia {...video} style={[styles.video, style]} />;
  }
  const { kind, style, ...picture } = props;
  return <Image resizeMode="cover" {...picture} style={[styles.picture, style]} />;
}

const { colors, radii } = korvantaTokens;

const styles = StyleSheet.create({
  picture: { backgroundColor: colors.surfaceRaised, borderRadius: radii.medium },
  video: { backgroundColor: colors.canvas, borderRadius: radii.medium, minHeight: 180, overflow: 'hidden' },
});
