import { ONE_SECOND } from 'app/design-system/time/durations';
import { sleepAsync } from 'app/design-system/time/waiting';

const PAUSE_MS = 3 * ONE_SECOND;

/**
 * Loads code, and tries again until that works. In a browser the code comes from a server, which may be unreachable for
 * a while. Use this for code that isn't loaded by a press: the user couldn't try again.
 */
export async function keepLoading<Code>(load: () => Promise<Code>): Promise<Code> {
  while (true) {
    try {
      return await load();
    } catch (error) {
      Log.error('keepLoading', error);
      await sleepAsync(PAUSE_MS);
    }
  }
}
