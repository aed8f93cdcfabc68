import { sleepAsync } from './sleepAsync';

/** Resolves on the next animation frame, and after the given milliseconds more. */
export async function nextFrame(extraMs?: number): Promise<void> {
  await new Promise(resolve => requestAnimationFrame(resolve));
  if (extraMs !== undefined) await sleepAsync(extraMs);
}
