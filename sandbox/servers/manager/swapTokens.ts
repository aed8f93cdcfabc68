import { json } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { readTokens, requireChain, searchTokens } from './readTokens.ts';

/** The tokens that can be swapped on a chain. */
export function swapTokenRoutes(world: World): Routes {
  return {
    'GET /proxy/v3/public/swap/tokens': async ({ query, origin }) => {
      const chain = requireChain(world, query.get('chainId'));
      const found = searchTokens(await readTokens(chain), query.get('query') ?? '');

      const page = Number(query.get('page') ?? 1);
      const pageSize = Number(query.get('pageSize') ?? 25);
      const tokens = found.slice((page - 1) * pageSize, page * pageSize).map(token => ({
        ...token,
        chain_id: chain.plan.id,
        logo_uri: `${origin}/images/tokens/${token.symbol}.svg`,
        tags: [],
      }));
      return json({ data: { tokens, pagination: { page, pageSize, total: found.length } } });
    },
  };
}
