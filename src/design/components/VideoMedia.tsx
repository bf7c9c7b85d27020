import { useVideoPlayer, VideoView } from 'expo-video';
import { type VideoMediaProps } from './VideoMedia.types';

/** A new `source` creates a new player. `autoplay`, `loop`, `muted` and `onError` are only read at that moment. */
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
      // The player is created during a render, when callers must not set state yet.
      if (created.status === 'error') queueMicrotask(onError);
    }
    if (autoplay) created.play();
  });
  return <VideoView {...view} player={player} contentFit={contentFit} nativeControls={nativeControls} />;
}
