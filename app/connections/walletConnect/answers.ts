import type { RpcAnswer } from 'kits/dapp';
import { clientStorage } from './clientStorage';

export type Answer = Pick<RpcAnswer, 'result' | 'error'>;

const PREFIX = 'wallet:answers//';

/** Of the request with this id, by the session of this topic. Ids are the dApps' choice: two may use the same. */
interface AskedFor {
  topic: string;
  id: number;
}
const toKey = ({ topic, id }: AskedFor) => `${PREFIX}${topic}//${id}`;

/** The requests that have been answered in this run. */
const given = new Set<number>();

/**
 * Answers on their way to a dApp. After a restart the client brings up each request that has none yet: without
 * this the user would be asked again for a payment that was made. So what can't be read or kept fails.
 */
export const answers = {
  find: (request: AskedFor) => clientStorage.getItem<Answer>(toKey(request)),

  keep: (request: AskedFor, answer: Answer) => clientStorage.setItem(toKey(request), answer),

  async drop(request: AskedFor): Promise<void> {
    await clientStorage.removeItem(toKey(request)).catch(error => Log.error('answers', error));
  },

  markGiven: ({ id }: AskedFor) => void given.add(id),
  wasGiven: (id: number) => given.has(id),

  /** Those whose requests the client has given up while the app was closed. */
  async dropOld(asked: readonly AskedFor[]): Promise<void> {
    const pending = new Set(asked.map(toKey));
    for (const key of await clientStorage.getKeys()) {
      if (key.startsWith(PREFIX) && !pending.has(key)) await clientStorage.removeItem(key);
    }
  },
};
