/*
 * Checks how the native video component treats its player, using a plain object in place of the
 * one from `expo-video`. The test keeps the listener that the component subscribes and calls it to
 * act out leaving the app and returning.
 */
import { render } from '@testing-library/react-native';
import { appState } from 'app/platform/appState';
import type { AppStateStatus } from 'app/platform/appState/types';
import { LoopingVideo } from './LoopingVideo.native';

const mockPlayer = {
  isPlaying: false,
  keepScreenOnWhilePlaying: true,
  play() {
    this.isPlaying = true;
  },
};
// Jest lifts this call above the imports. The factory may name `mockPlayer` because of its `mock`
// prefix, and reads it only at render, when it has been set.
jest.mock('expo-video', () => {
  const { useState } = jest.requireActual('react');
  return {
    VideoView: () => null,
    useVideoPlayer: (_source: object, setUp: (player: typeof mockPlayer) => void) =>
      useState(() => {
        // As a state initialiser, this runs once per mount, so a re-render can't start the video
        // by itself.
        setUp(mockPlayer);
        return mockPlayer;
      })[0],
  };
});

test('a video resumes when the user returns to the app', async () => {
  let tell = (_status: AppStateStatus) => {};
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    tell = listener;
    return () => undefined;
  });
  await render(<LoopingVideo uri="https://garden.example/film.mp4" poster="" />);
  expect(mockPlayer.isPlaying).toBe(true);
  tell('background');
  // Both systems pause videos in the background.
  mockPlayer.isPlaying = false;
  tell('active');
  expect(mockPlayer.isPlaying).toBe(true);
});

test('a video does not keep the phone from locking itself', async () => {
  await render(<LoopingVideo uri="https://garden.example/film.mp4" poster="" />);
  expect(mockPlayer.keepScreenOnWhilePlaying).toBe(false);
});
