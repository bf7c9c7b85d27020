/*
 * Props shared by the native and web `VideoMedia`; a view's other props, except children, are
 * accepted too.
 */
import { type ViewProps } from 'react-native';

export type VideoMediaProps = Omit<ViewProps, 'children'> & {
  source: { uri: string };
  autoplay?: boolean;
  loop?: boolean;
  muted?: boolean;
  contentFit?: 'contain' | 'cover' | 'fill';
  nativeControls?: boolean;
  onFirstFrameRender?: () => void;
  onError?: () => void;
};
