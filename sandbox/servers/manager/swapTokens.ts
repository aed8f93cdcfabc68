/*
 * Serves one page of a chain's swappable tokens. Unverified tokens are removed first, then the
 * search narrows the list, and only then is the page cut, so the total counts all matches and not
 * just those on the page.
 */
import { json } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { listTokens, requireChain, searchTokens, toLogo } from './listTokens.ts';

/** The tokens that can be swapped on a chain. */
export function swapTokenRoutes(world: World): Routes {
  return {
    'GET /proxy/v3/public/swap/tokens': ({ query, origin }) => {
      const chain = requireChain(world, query.get('chainId'));
      const offered = listTokens(chain).filter(token => !token.isUnverified);
      const found = searchTokens(offered, query.get('query') ?? '');

      const page = Number(query.get('page') ?? 1);
      const pageSize = Number(query.get('pageSize') ?? 25);
      // Pages count from 1: page 2 with a size of 25 takes the entries 25 to 49. A page past the
      // end is empty.
      const tokens = found.slice((page - 1) * pageSize, page * pageSize).map(token => ({
        address: token.address,
        token_standard: token.token_standard,
        decimal: token.decimal,
        name: token.name,
        symbol: token.symbol,
        chain_id: chain.plan.id,
        logo_uri: toLogo(token, origin),
        tags: [],
      }));
      return json({ data: { tokens, pagination: { page, pageSize, total: found.length } } });
    },
  };
}
