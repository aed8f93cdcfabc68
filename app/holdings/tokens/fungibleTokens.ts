import { type EntitySet, transformEntitySet } from 'app/core/api/entitySet';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { refreshUsdQuotes } from 'app/core/rates/ratesApi';
import appLabels from 'app/design-system/labels/appLabels';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { waitAtMost } from 'kits/waitAtMost';
import { fetchPortfolio, findLastKnown, listUnreachableChains } from '../fetchPortfolio';
import { createReload, describeQuery, type HoldingsQuery, type QueryRun } from '../holdingsQuery';
import { toSortedSet } from '../toSortedSet';
import { $fungibleToken, type FungibleToken } from './FungibleToken';
import { fetchFiatTokens } from './fiatTokens';
import { inCurrency } from './inCurrency';
import { listCustomTokens } from './listCustomTokens';
import { readCustomTokens } from './readCustomTokens';

export const fungibleTokensApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The account's coins and tokens on the given networks, the most valuable first. */
    fungibleTokens: build.query<EntitySet<FungibleToken>, HoldingsQuery>(
      describeQuery('FungibleTokens', appLabels.holdingsErrors.tokens, readTokens),
    ),
  }),
});

export const { useFungibleTokensQuery } = fungibleTokensApi;

export const reloadFungibleTokens = createReload(fungibleTokensApi.endpoints.fungibleTokens);

async function readTokens(run: QueryRun<FungibleToken>): Promise<EntitySet<FungibleToken>> {
  const { query, api, baseQuery, warn, last, patienceMs } = run;
  const dispatch: AppDispatch = api.dispatch;
  const getState = api.getState as () => RootState;
  const [owner = ''] = query.addresses;
  const listCustom = () => listCustomTokens(getState(), owner);

  void dispatch(refreshUsdQuotes());
  const [served, custom] = await Promise.all([
    fetchPortfolio(baseQuery, 'balance', { ...query, token_standards: ['native', 'erc20'] }),
    readCustomTokens(owner, query.chain_config_ids, listCustom(), patienceMs),
  ]);
  // Only one of the two responses can have errors: while a custom network is in use, `fetchPortfolio` sends no request.
  const chainErrors = served.chainErrors ?? custom.chainErrors;
  warn(chainErrors);
  const { items: listed } = transformEntitySet($fungibleToken, served.items, {
    selectId: ({ sigId }) => sigId,
    errorAlias: 'fungible tokens',
  });
  // If the server lists a custom token, too, the server's record counts.
  const listedIds = new Set(listed.map(({ sigId }) => sigId));
  const silent = listUnreachableChains(chainErrors);
  const unlisted = custom.tokens
    .filter(({ sigId }) => !listedIds.has(sigId))
    .map(token => {
      // A token keeps its last record if `chainErrors` names its network. If only the node of a built-in network
      // doesn't respond, the server reports no error, and the network's custom tokens have no balance.
      const isUnread = token.balance === undefined && silent.includes(token.chainId);
      return (isUnread && last?.entities[token.sigId]) || token;
    });
  const kept = findLastKnown(last, chainErrors);
  const addPrice = await readPrices([...listed, ...unlisted, ...kept], run, silent);
  // Read the list again: the user may have removed a token during the request.
  const customIds = new Set(listCustom().map(({ sigId }) => sigId));
  const isThere = ({ isNative, sigId }: FungibleToken) => isNative || customIds.has(sigId);
  const marked = listed.map(token =>
    customIds.has(token.sigId) ? { ...token, isCustom: true } : token,
  );
  const known = [...marked, ...unlisted.filter(isThere), ...kept];
  return toSortedSet(known.map(addPrice), toRanks);
}

/**
 * Returns a function that adds a token's price. A price that can't be fetched now keeps its last value. The user has
 * just been warned of the networks in `toldOf`, so they cause no second warning.
 */
async function readPrices(
  tokens: FungibleToken[],
  { api, warn, last, patienceMs }: QueryRun<FungibleToken>,
  toldOf: number[],
) {
  const fetching = fetchFiatTokens(api.dispatch, tokens);
  const prices = await waitAtMost(patienceMs, fetching);
  // Without prices there is no total, and the next poll is half a minute away. So the tokens are read again as soon as
  // late prices arrive.
  if (!prices && !last) {
    void fetching.then(late => late && api.dispatch(reloadFungibleTokens({ refetch: false })));
  }
  const isNew = (error: unknown) => !listUnreachableChains([error]).some(id => toldOf.includes(id));
  warn(prices?.chainErrors.filter(isNew));
  const silent = listUnreachableChains(prices?.chainErrors);
  return (token: FungibleToken): FungibleToken => {
    const isAnswered = prices && !silent.includes(token.chainId);
    const exchange = isAnswered
      ? prices.entities[token.sigId]?.price
      : last?.entities[token.sigId]?.exchange;
    return exchange ? { ...token, exchange } : token;
  };
}

/** By value, then by price, then by balance. US dollars give the same order as any other currency. */
function toRanks(token: FungibleToken): number[] {
  const { exchange, balance } = inCurrency(token, 1);
  return [exchange.balance, exchange.price, balance].map(amount => Number(amount ?? 0));
}
