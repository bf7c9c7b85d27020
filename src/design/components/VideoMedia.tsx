import { useVideoPlayer, VideoView } from 'expo-video';
import { type VideoMediaProps } from './VideoMedia.types';

/** Changes of `autoplay`, `loop`, `muted` and `onError` only take effect with a new `source`. */
export function VideoMedia({
  source,
  autoplay = false,
  loop = false,
  muted = true,
  contentFit = 'cover',
  nativeControls = false,
  onError,
  ...view
}: VideoMediaProps) {
  const player = useVideoPlayer(source, (created) => {
    created.loop = loop;
    created.muted = muted;
    if (onError) {
      created.addListener('statusChange', ({ status }) => {
        if (status === 'error') onError();
      });
      // Deferred, because the player is created during a render, when `onError` must not set state.
      if (created.status === 'error') queueMicrotask(onError);
    }
    if (autoplay) created.play();
  });
  return <VideoView {...view} player={player} contentFit={contentFit} nativeControls={nativeControls} />;
}
