/** Makes timers of about this length fire at once. All other timers keep their delay. */
export function skipPauses(lengthMs: number): jest.SpyInstance {
  const real = setTimeout;
  const isSkipped = (ms: number) => ms <= lengthMs && ms > lengthMs * 0.8;
  return jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation(((run: () => void, ms = 0) =>
      real(run, isSkipped(ms) ? 0 : ms)) as typeof setTimeout);
}
