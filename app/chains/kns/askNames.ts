import { KNS_RESOLVER_ADDRESS } from 'app/core/config/buildConfig';
import type { KnsClient } from 'kits/kns';
import { getProvider } from '../providers/getProvider';

let loading: Promise<KnsClient> | undefined;

const loadClient = () => {
  loading ??= import('kits/kns').then(
    ({ KnsClient }) =>
      new KnsClient({
        resolver: KNS_RESOLVER_ADDRESS,
        getProvider: chainId => getProvider({ chainId }),
      }),
  );
  return loading;
};

/** Asks the name service. A failure is given back as the record that the cache keeps of it. */
export async function askNames<Answer>(ask: (client: KnsClient) => Promise<Answer>) {
  try {
    return { data: await ask(await loadClient()) };
  } catch (error) {
    return { error: { status: 500, data: error } };
  }
}
