import { useVideoPlayer, VideoView } from 'expo-video';
import { type VideoMediaProps } from './VideoMedia.types';

/** A new source gets a new player; the other settings are those of the moment when the player was made. */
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
      // The player is made while React renders, when no caller may set its state yet.
      if (created.status === 'error') queueMicrotask(onError);
    }
    if (autoplay) created.play();
  });
  return <VideoView {...view} player={player} contentFit={contentFit} nativeControls={nativeControls} />;
}
