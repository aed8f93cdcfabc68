import type { RpcAnswer } from 'kits/dapp';
import { clientStorage } from './clientStorage';

export type Answer = Pick<RpcAnswer, 'result' | 'error'>;

const PREFIX = 'wallet:answers//';

/** Identifies a request. Its id isn't enough: dApps choose their ids, so two may use the same. */
interface AskedFor {
  topic: string;
  id: number;
}
const toKey = ({ topic, id }: AskedFor) => `${PREFIX}${topic}//${id}`;

/** The ids of the requests that have been answered since launch. */
const given = new Set<number>();

/**
 * Answers that haven't reached their dApp yet. After a restart the WalletConnect client emits each unanswered request
 * again. Without the stored answer, the user would be asked again for a payment that was already made. So `find` and
 * `keep` throw if the storage fails.
 */
export const answers = {
  find: (request: AskedFor) => clientStorage.getItem<Answer>(toKey(request)),

  keep: (request: AskedFor, answer: Answer) => clientStorage.setItem(toKey(request), answer),

  async drop(request: AskedFor): Promise<void> {
    await clientStorage.removeItem(toKey(request)).catch(error => Log.error('answers', error));
  },

  markGiven: ({ id }: AskedFor) => void given.add(id),
  wasGiven: (id: number) => given.has(id),

  /** Deletes the answers to requests that the client dropped while the app was closed. */
  async dropOld(asked: readonly AskedFor[]): Promise<void> {
    const pending = new Set(asked.map(toKey));
    for (const key of await clientStorage.getKeys()) {
      if (key.startsWith(PREFIX) && !pending.has(key)) await clientStorage.removeItem(key);
    }
  },
};
