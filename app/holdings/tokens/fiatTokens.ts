import { isKnownChain } from 'app/chains/state/readChains';
import { $address, $optionalValidItems } from 'app/core/api/fields';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import appLabels from 'app/design-system/labels/appLabels';
import type { AppDispatch } from 'app/shell/store/store';
import { z } from 'zod';
import { craftSigId } from '../craftSigId';
import { PROXY, warnOfFailure } from '../fetchPortfolio';
import { toBatches } from '../toBatches';
import { $price, type TokenPrice, toPrice } from './FungibleToken';

const TOKENS_PER_REQUEST = 500;

interface TokenOnChain {
  chain_id: number;
  address: string;
}

export interface FiatToken {
  sigId: string;
  chainId: number;
  address: string;
  price: TokenPrice;
}

export interface FiatTokens {
  ids: string[];
  items: FiatToken[];
  entities: Partial<Record<string, FiatToken>>;
  /** The server's errors for networks whose prices are missing. */
  chainErrors: unknown[];
}

const $fiatToken = $price
  .extend({ chain_id: z.number(), address: $address })
  .transform((item, context) => ({
    sigId: craftSigId(item.chain_id, item.address, context),
    chainId: item.chain_id,
    address: item.address,
    price: toPrice(item),
  }));

const $answer = z.object({
  data: z.object({ items: $optionalValidItems($fiatToken) }).nullish(),
  chain_errors: z.unknown().optional(),
});

const fiatTokensApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    fiatTokens: build.query<FiatTokens, { tokens: TokenOnChain[] }>({
      serializeQueryArgs: ({ queryArgs: { tokens } }) =>
        tokens.map(({ chain_id, address }) => `${chain_id}$${address}`).join(''),
      queryFn: async ({ tokens }, _api, _options, baseQuery) => {
        // The server would return an error for each chain that it doesn't know.
        const served = tokens.filter(({ chain_id }) => isKnownChain(chain_id));
        const answers = await Promise.all(
          toBatches(served, TOKENS_PER_REQUEST).map(batch =>
            baseQuery({
              url: `${PROXY}/public/fiat/tokens`,
              method: 'POST',
              body: { tokens: batch },
            }),
          ),
        );
        const failed = answers.find(({ error }) => error)?.error;
        if (failed) return { error: failed };

        const bodies = answers.flatMap(({ data }) => {
          const read = $answer.safeParse(data);
          if (!read.success) Log.error('Failed to unpack fiat tokens', read.error);
          return read.data ?? [];
        });
        const items = bodies.flatMap(({ data }) => data?.items ?? []);
        return {
          data: {
            ids: items.map(({ sigId }) => sigId),
            items,
            entities: Object.fromEntries(items.map(item => [item.sigId, item])),
            chainErrors: bodies.flatMap(({ chain_errors }) => chain_errors ?? []),
          },
        };
      },
    }),
  }),
});

export const { useFiatTokensQuery } = fiatTokensApi;

/** Fetches the current prices. If that fails, shows a warning and returns `undefined`. */
export async function fetchFiatTokens(
  dispatch: AppDispatch,
  tokens: { chainId: number; address: string }[],
): Promise<FiatTokens | undefined> {
  const asked = tokens.map(({ chainId, address }) => ({ chain_id: chainId, address }));
  const run = fiatTokensApi.endpoints.fiatTokens.initiate(
    { tokens: asked },
    { subscribe: false, forceRefetch: true },
  );
  const { data, error } = await dispatch(run);
  if (!error) return data;
  Log.error('Error fetching token prices', error);
  warnOfFailure(appLabels.holdingsErrors.prices, 'warning');
  return undefined;
}
