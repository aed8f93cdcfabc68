import type { SplashHideOptions } from './types';

const SHORTEST_FADE_MS = 220;

export const getFadeDuration = ({ fade = false, duration = 0 }: SplashHideOptions = {}) =>
  fade ? Math.max(duration, SHORTEST_FADE_MS) : 0;
