/*
 * Answers the wallet's questions about tokens: lists, searches, single tokens, price charts and
 * lookups by contract. Most routes find the chain by its ID and pass its tokens through describe,
 * which gives them one common shape. The POST route differs: it finds chains by name, can span
 * several of them in one request, and returns a shorter shape.
 */
import { z } from 'zod';
import type { Chain } from '../../chains/Chain.ts';
import { json, Refusal, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import {
  listTokens,
  requireChain,
  searchTokens,
  type TokenDescription,
  toLogo,
} from './listTokens.ts';
import { drawPriceChart, getDailyChange } from './prices.ts';

/**
 * Addresses are only checked to be strings, so a malformed one isn't refused but simply finds no
 * token.
 */
const $contracts = z.object({
  contract_addresses: z.array(z.object({ address: z.string(), chain_name: z.string() })),
});

/** Lists, searches and describes the tokens of each chain. */
export function tokenRoutes(world: World): Routes {
  // Ignores the case of addresses, since callers may send them checksummed or not. A missing
  // address becomes undefined, which equals no token's address.
  const findToken = (chain: Chain, address: string | null) => {
    const wanted = address?.toLowerCase();
    return listTokens(chain).find(token => token.address.toLowerCase() === wanted);
  };

  return {
    'GET /proxy/v3/public/tokens/list': ({ query, origin }) => {
      const chain = requireChain(world, query.get('chain_id'));
      const tokens = listTokens(chain);
      return json({ data: { items: tokens.map(token => describe(token, chain, origin)) } });
    },

    'GET /proxy/v3/public/tokens/search': ({ query, origin }) => {
      const chain = requireChain(world, query.get('chain_id'));
      const tokens = searchTokens(listTokens(chain), query.get('pattern') ?? '');
      return json({ data: { items: tokens.map(token => describe(token, chain, origin)) } });
    },

    'GET /proxy/v3/public/tokens': ({ query, origin }) => {
      const chain = requireChain(world, query.get('chain_id'));
      const token = findToken(chain, query.get('address'));
      // An unknown token gives an empty object here, while the chart below answers with a 404.
      return json({ data: token ? describe(token, chain, origin) : {} });
    },

    'GET /proxy/v3/public/tokens/price/chart': ({ query }) => {
      const chain = requireChain(world, query.get('chain_id'));
      const token = findToken(chain, query.get('address'));
      if (!token) throw new Refusal(404, 'No such token');
      const prices = drawPriceChart(token, query.get('time_range') ?? '24h');
      return json({ data: { prices, last_updated: new Date().toISOString() } });
    },

    'POST /proxy/public/v1/tokens/search': request => {
      const { contract_addresses } = readAs($contracts, request);
      // Contracts on an unknown chain or without a listed token are left out, so the answer can be
      // shorter than the question. The others keep their order.
      const found = contract_addresses.flatMap(({ address, chain_name }) => {
        const chain = world.chains.find(({ plan }) => plan.name === chain_name);
        const token = chain && findToken(chain, address);
        if (!token) return [];
        const { name, symbol } = token;
        const logo = toLogo(token, request.origin);
        // Repeats the chain name and address just as they were sent, so the caller can match the
        // results with its question by plain comparison.
        return [{ name, symbol, logo, contract_addresses: [{ chain_name, address }] }];
      });
      return json(found);
    },
  };
}

/**
 * Builds the full description of one token. The ID joins the chain's name and the lowercase
 * symbol, so two tokens of a chain with the same symbol would share it.
 */
function describe(token: TokenDescription, { plan }: Chain, origin: string) {
  const { usdPrice } = token;
  // The same supply is assumed for every token, with half of it in circulation. A price of 2
  // therefore gives a market cap of 100 million and a daily volume of 500000.
  const supply = 100_000_000;
  // Only a missing price means untraded. A price of 0 still gets its market data.
  const isTraded = usdPrice !== undefined;
  return {
    id: `${plan.name}-${token.symbol.toLowerCase()}`,
    name: token.name,
    symbol: token.symbol,
    standard: token.token_standard,
    logo: toLogo(token, origin),
    platforms: [
      {
        chain_id: plan.id,
        address: token.address,
        decimals: token.decimal,
        is_native_token: token.token_standard === 'native',
      },
    ],
    // Tokens that aren't traded have no description and no market data.
    ...(isTraded && {
      description: token.description ?? `${token.name} on ${plan.displayName}.`,
      total_supply: supply,
      circulating_supply: supply / 2,
      // The market cap of a new token isn't known yet.
      market_cap_usd: token.history === 'new' ? null : (usdPrice * supply) / 2,
      quotes: {
        USD: {
          price: usdPrice,
          volume_24h: usdPrice * 250_000,
          percent_change_24h: getDailyChange(token.address),
        },
      },
    }),
  };
}
