import type { RpcAnswer } from 'kits/dapp';
import { clientStorage } from './clientStorage';

export type Answer = Pick<RpcAnswer, 'result' | 'error'>;

const PREFIX = 'wallet:answers//';
const toKey = (id: number) => PREFIX + id;

/**
 * Answers on their way to a dApp. After a restart the client brings up each request that has none yet: without
 * this the user would be asked again for a payment that was made.
 */
export const answers = {
  async find(id: number): Promise<Answer | undefined> {
    try {
      return await clientStorage.getItem<Answer>(toKey(id));
    } catch (error) {
      Log.error('answers', error);
      return undefined;
    }
  },

  async keep(id: number, answer: Answer): Promise<void> {
    await clientStorage.setItem(toKey(id), answer).catch(error => Log.error('answers', error));
  },

  async drop(id: number): Promise<void> {
    await clientStorage.removeItem(toKey(id)).catch(error => Log.error('answers', error));
  },

  /** Those whose requests the client has given up while the app was closed. */
  async dropOld(pendingIds: readonly number[]): Promise<void> {
    const pending = new Set(pendingIds.map(toKey));
    for (const key of await clientStorage.getKeys()) {
      if (key.startsWith(PREFIX) && !pending.has(key)) await clientStorage.removeItem(key);
    }
  },
};
