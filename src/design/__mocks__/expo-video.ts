import { useState } from 'react';

type StatusListener = (change: { status: string }) => void;

/** The one player of a test; it plays nothing and fails when the test says so. */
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
