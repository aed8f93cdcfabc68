/** These remember something for as long as the app runs. */
const LOADED_ANEW = /\/(sending\/|sendForSwap)/;

const importModules = async () => ({
  ...(await import('../../sendAndTell')),
  ...(await import('../../outbox')),
  ...(await import('../../followActivity')),
  ...(await import('app/features/main/swap/state/sendForSwap')),
});

/** Lets each start find what else the modules use as it is loaded now: to load that anew would take seconds. */
export async function shareModules(): Promise<void> {
  await importModules();
  for (const file of Object.keys(require.cache)) {
    if (LOADED_ANEW.test(file)) continue;
    const module = jest.requireActual(file);
    jest.doMock(file, () => module);
  }
}

/** What sends and follows, as an app that starts finds it. */
export async function loadModules() {
  jest.resetModules();
  return importModules();
}
