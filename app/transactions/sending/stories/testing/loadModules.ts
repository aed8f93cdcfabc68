/** These modules have state that lasts as long as the app runs, so each start loads them again. */
const LOADED_ANEW = /\/(sending\/|sendForSwap)/;

const importModules = async () => ({
  ...(await import('../../sendAndTell')),
  ...(await import('../../outbox')),
  ...(await import('../../followActivity')),
  ...(await import('app/features/main/swap/state/sendForSwap')),
});

/** Shares all other modules between the starts: loading them again would take seconds. */
export async function shareModules(): Promise<void> {
  await importModules();
  for (const file of Object.keys(require.cache)) {
    if (LOADED_ANEW.test(file)) continue;
    const module = jest.requireActual(file);
    jest.doMock(file, () => module);
  }
}

/** Loads the modules that send and follow transactions, as a newly started app does. */
export async function loadModules() {
  jest.resetModules();
  return importModules();
}
