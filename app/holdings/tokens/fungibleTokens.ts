import { concatErrorCache } from 'app/core/api/cacheTags';
import type { EntitySet } from 'app/core/api/entitySet';
import { $safeArray, optionalList } from 'app/core/api/fields';
import { toQueryError } from 'app/core/api/toQueryError';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { z } from 'zod';
import type { HoldingsQuery } from '../holdingsQuery';
import {
  createFirstRun,
  PROXY,
  serializeQueryArgs,
  toServerChainIds,
  warnOfChainErrors,
  warnOfFailure,
} from '../portfolioQuery';
import { removeCustomToken } from '../portfolioSlice';
import {
  $balanceItem,
  type BalanceItem,
  type FungibleToken,
  toFungibleToken,
} from './FungibleToken';
import { fetchFiatTokens } from './fiatTokens';
import { type CustomHolding, readCustomTokens } from './readCustomTokens';

const $answer = z.object({
  data: z.object({ items: z.array(z.unknown()) }),
  chain_errors: optionalList(z.unknown()),
});

const firstRun = createFirstRun();

export const fungibleTokensApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** What the account holds on the networks, the most valuable first. */
    fungibleTokens: build.query<EntitySet<FungibleToken>, HoldingsQuery>({
      serializeQueryArgs: ({ endpointName, queryArgs: { addresses, chain_config_ids } }) =>
        serializeQueryArgs(endpointName, addresses[0] ?? '', chain_config_ids),
      providesTags: (result, error) =>
        result
          ? [
              { type: 'FungibleTokens', id: 'LIST' },
              ...result.ids.map(id => ({ type: 'FungibleTokens' as const, id })),
            ]
          : concatErrorCache([{ type: 'FungibleTokens', id: 'LIST' }], error),
      queryFn: async ({ refetch, chain_config_ids, ...question }, api, _options, ask) => {
        const dispatch = api.dispatch as AppDispatch;
        const { portfolio } = api.getState() as RootState;
        const mayTell = firstRun.mayTell(refetch);
        const owner = question.addresses[0] ?? '';
        const chain_ids = toServerChainIds(chain_config_ids);
        try {
          const [custom, answer] = await Promise.all([
            readCustomTokens(
              owner,
              chain_config_ids,
              Object.values(portfolio.customTokens[owner] ?? {}),
            ),
            chain_ids.length > 0
              ? ask({
                  url: `${PROXY}/public/portfolio/balance`,
                  method: 'POST',
                  body: { ...question, chain_ids, token_standards: ['native', 'erc20'] },
                })
              : undefined,
          ]);
          if (answer?.error) throw answer.error;
          const { data, chain_errors } = answer
            ? $answer.parse(answer.data)
            : { data: { items: [] }, chain_errors: [] };
          if (mayTell) warnOfChainErrors(chain_errors);

          const served = $safeArray(data.items, $balanceItem, true);
          const { added, replaced } = mergeCustom(served, custom);
          for (const sigId of replaced) dispatch(removeCustomToken({ account: owner, sigId }));
          const items = [...served, ...added];
          return { data: toSortedSet(await addPrices(items, mayTell, dispatch)) };
        } catch (error) {
          Log.error('Error fetching fungible tokens', error);
          if (mayTell) warnOfFailure('Failed to fetch fungible tokens. Please try again.');
          return { error: toQueryError(error) };
        } finally {
          firstRun.end();
        }
      },
    }),
  }),
});

export const { useFungibleTokensQuery } = fungibleTokensApi;

const toKey = (chainId: number, address: string) => `${chainId}_${address.toLowerCase()}`;

/** A token that the server has come to list is the server's from then on. */
function mergeCustom(served: BalanceItem[], custom: CustomHolding[]) {
  const known = new Set(served.map(item => toKey(item.chain_id, item.token_address)));
  const isServed = (item: CustomHolding) => known.has(toKey(item.chain_id, item.token_address));
  return {
    added: custom.filter(item => !isServed(item)),
    replaced: custom.flatMap(item => (isServed(item) ? (item.storedSigId ?? []) : [])),
  };
}

/** Without an answer the items keep the prices that came with them. */
async function addPrices(
  items: BalanceItem[],
  mayTell: boolean,
  dispatch: AppDispatch,
): Promise<FungibleToken[]> {
  const asked = items.map(({ chain_id, token_address }) => ({ chain_id, address: token_address }));
  const prices = asked.length > 0 ? await fetchFiatTokens(dispatch, asked) : undefined;
  if (mayTell) warnOfChainErrors(prices?.chainErrors);
  const known = new Map(prices?.items.map(item => [toKey(item.chainId, item.address), item.price]));
  return items.flatMap(item => {
    try {
      return toFungibleToken(item, known.get(toKey(item.chain_id, item.token_address)));
    } catch (error) {
      Log.error('[fungible tokens] transform entity item error', error);
      return [];
    }
  });
}

/** The most valuable first, then the one with the higher price, then the larger balance. */
function toSortedSet(tokens: FungibleToken[]): EntitySet<FungibleToken> {
  const ranked = tokens.map(token => {
    const price = Number(token.exchange.usdPrice ?? 0);
    const balance = Number(token.balance ?? 0);
    return { token, ranks: [price * balance, price, balance] };
  });
  ranked.sort((a, b) => {
    const decisive = a.ranks.findIndex((rank, index) => rank !== b.ranks[index]);
    return decisive < 0 ? 0 : (b.ranks[decisive] ?? 0) - (a.ranks[decisive] ?? 0);
  });
  const items = ranked.map(({ token }) => token);
  return {
    ids: items.map(({ sigId }) => sigId),
    items,
    entities: Object.fromEntries(items.map(token => [token.sigId, token])),
  };
}
