import { useState } from 'react';

type StatusListener = (change: { status: string }) => void;

/** The player that every `useVideoPlayer` call returns. It plays nothing; tests set its status themselves. */
export const player = {
  status: 'loading',
  loop: false,
  muted: false,
  play: jest.fn(),
  addListener: jest.fn<void, ['statusChange', StatusListener]>(),
};

export function useVideoPlayer(_source: unknown, setUp: (created: typeof player) => void) {
  useState(() => setUp(player));
  return player;
}

export const VideoView = 'VideoView';
