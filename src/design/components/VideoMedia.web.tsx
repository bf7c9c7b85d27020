/*
 * Plays a video in the browser's own `<video>` element, stretched over a `View` that takes the
 * remaining view props.
 */
import { View } from 'react-native';
import { type VideoMediaProps } from './VideoMedia.types';

export function VideoMedia({
  source,
  autoplay = false,
  loop = false,
  muted = true,
  contentFit = 'cover',
  nativeControls = false,
  onFirstFrameRender,
  onError,
  accessibilityLabel,
  ...view
}: VideoMediaProps) {
  // The address is also the key, so a new one mounts a fresh element. The label goes to the video
  // itself, not the `View`.
  return (
    <View {...view}>
      <video
        key={source.uri}
        src={source.uri}
        aria-label={accessibilityLabel}
        autoPlay={autoplay}
        controls={nativeControls}
        loop={loop}
        muted={muted}
        playsInline
        onError={() => onError?.()}
        onLoadedData={() => onFirstFrameRender?.()}
        style={{ position: 'absolute', width: '100%', height: '100%', objectFit: contentFit }}
      />
    </View>
  );
}
