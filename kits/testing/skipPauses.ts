/** Lets pauses of just this length pass at once. All others take their time. */
export function skipPauses(lengthMs: number): jest.SpyInstance {
  const real = setTimeout;
  return jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation(((run: () => void, ms = 0) =>
      real(run, ms === lengthMs ? 0 : ms)) as typeof setTimeout);
}
