/*
 * Answers questions about balances, prices and collectibles by reading the sandbox's chains on
 * each request. The routes that span several chains go through `askChains`, which reads them side
 * by side and turns a failure into an entry of its own; the two routes for a single collection use
 * `requireCollection` and fail as a whole. Fungible balances come from one batched read per chain,
 * collectibles from the transfer logs. Names, prices and logos come from the plan, and addresses
 * leave in lower case.
 */
import { Interface, isAddress } from 'ethers';
import { z } from 'zod';
import type { Chain } from '../../chains/Chain.ts';
import { MULTICALL3 } from '../../chains/worldMap.ts';
import { type Answer, json, Refusal, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { describePiece } from '../collectibles.ts';
import type { World } from '../World.ts';
import { listTokens, requireChain, toLogo } from './listTokens.ts';
import { getDailyChange } from './prices.ts';
import { readCollectibles } from './readCollectibles.ts';

const $address = z.string().refine(isAddress, 'No address');
const $collections = z.object({
  chain_ids: z.array(z.number()),
  addresses: z.array($address).min(1),
  exclude_unverified: z.boolean().optional(),
});
/**
 * `cursor` is the text that the previous page returned; without it the list starts at the
 * beginning.
 */
const $items = z.object({
  addresses: z.array($address).min(1),
  limit: z.int().positive(),
  cursor: z.string().optional(),
});
/**
 * The same wish as for collections, plus the kinds of token to include.
 */
const $balances = $collections.extend({ token_standards: z.array(z.enum(['native', 'erc20'])) });
const $prices = z.object({
  tokens: z.array(z.object({ chain_id: z.number(), address: $address })).max(500),
});

const balances = new Interface([
  'function getEthBalance(address) view returns (uint256)',
  'function balanceOf(address) view returns (uint256)',
]);

/** What addresses hold on the chains at this moment, and what it is worth. */
export function portfolioRoutes(world: World): Routes {
  /** If a chain can't be read, `chain_errors` names it, and the other chains' items are still returned. */
  const askChains = async (
    ids: readonly number[],
    read: (chain: Chain) => Promise<unknown[]>,
  ): Promise<Answer> => {
    // `Promise.all` would reject at the first failing chain and lose the others' items. The
    // results keep the order of `ids`, so `ids[index]` below names the right chain.
    const answers = await Promise.allSettled(
      ids.map(async id => {
        // A test can silence a chain with this setting. Since the throw happens inside the async
        // callback, it ends up in `chain_errors`, and so does an unknown chain ID refused by
        // `requireChain`.
        if (world.settings.silentChains.includes(id)) throw new Error('The chain does not respond');
        return read(requireChain(world, id));
      }),
    );
    return json({
      data: { items: answers.flatMap(it => (it.status === 'fulfilled' ? it.value : [])) },
      chain_errors: answers.flatMap((it, index) =>
        it.status === 'rejected' ? { chain_id: ids[index], msg: it.reason.message } : [],
      ),
    });
  };

  // Outside `askChains`, so an unknown chain refuses the whole request with 400 and an unknown
  // collection with 404. Addresses are compared in lower case, because callers may send them with
  // or without checksum capitals.
  const requireCollection = (chainId = '', address = '') => {
    const chain = requireChain(world, Number(chainId));
    const wanted = address.toLowerCase();
    const collection = chain.plan.collections.find(it => it.address.toLowerCase() === wanted);
    if (!collection) throw new Refusal(404, 'No such collection');
    return { chain, collection };
  };

  return {
    'POST /proxy/v3/public/portfolio/balance': request => {
      const wish = readAs($balances, request);
      return askChains(wish.chain_ids, async chain => {
        // Filtering comes before the read, so unwanted tokens cost no calls. The same filtered
        // array must serve for the read and the answer, as `amounts` is matched to it by index.
        const tokens = listTokens(chain).filter(
          token =>
            wish.token_standards.includes(token.token_standard) &&
            !(wish.exclude_unverified && token.isUnverified),
        );
        const amounts = await readBalances(chain, tokens, wish.addresses);
        // A sum of 0n is falsy, which drops an ERC-20 that none of the addresses hold.
        return tokens.flatMap((token, index) =>
          // The native coin is listed even without a balance, because it pays the fees.
          amounts[index] || token.token_standard === 'native'
            ? {
                chain_id: chain.plan.id,
                token_address: token.address.toLowerCase(),
                standard: token.token_standard,
                decimals: token.decimal,
                name: token.name,
                symbol: token.symbol,
                logo_url: toLogo(token, request.origin),
                raw_balance: `${amounts[index]}`,
              }
            : [],
        );
      });
    },

    'POST /proxy/v3/public/fiat/tokens': request => {
      const { tokens } = readAs($prices, request);
      // Grouping lets each chain be asked for its block number once, however many of its tokens
      // are wanted.
      const byChain = Map.groupBy(tokens, token => token.chain_id);
      return askChains([...byChain.keys()], async chain => {
        const known = listTokens(chain);
        const block = Number(await chain.call('eth_blockNumber'));
        // A token that the plan doesn't list is left out of the answer, while a listed one without
        // a price is returned with `usd_price: null`. So a caller can tell "unknown" from "not
        // traded".
        return (byChain.get(chain.plan.id) ?? []).flatMap(({ address }) => {
          const token = known.find(it => it.address.toLowerCase() === address.toLowerCase());
          if (!token) return [];
          const item = { chain_id: chain.plan.id, address: address.toLowerCase() };
          if (token.usdPrice === undefined) return { ...item, usd_price: null };
          return {
            ...item,
            usd_price: token.usdPrice,
            exchange_name: 'Garden Exchange',
            last_block_update: block,
            change_percentage_24h: getDailyChange(address),
          };
        });
      });
    },

    'POST /proxy/v3/public/portfolio/balance/nft-collections': request => {
      const { chain_ids, addresses } = readAs($collections, request);
      return askChains(chain_ids, async chain => {
        const held = await readCollectibles(chain, addresses);
        return chain.plan.collections.flatMap(({ address, standard, name, symbol }) => {
          // The number of different token IDs, not of copies: four copies of one ERC-1155 ID count
          // as 1. A collection with none is left out.
          const amount = held.get(address.toLowerCase())?.size;
          const logo = toCollectionLogo(symbol, request.origin);
          return amount
            ? {
                chain_id: chain.plan.id,
                standard,
                collection_address: address.toLowerCase(),
                name,
                symbol,
                item_amount: amount,
                logo,
              }
            : [];
        });
      });
    },

    'POST /proxy/v3/public/:chainId/portfolio/balance/nft-collections/:address/items': async (
      request,
      params,
    ) => {
      const { addresses, limit, cursor } = readAs($items, request);
      const { chain, collection } = requireCollection(params.chainId, params.address);
      const held = await readCollectibles(chain, addresses);
      // The order is that in which the IDs first appear in the logs, so it stays the same from
      // page to page. The holdings are read anew for each page, though, and a transfer in between
      // can shift the positions.
      const pieces = [...(held.get(collection.address.toLowerCase()) ?? [])];
      // The cursor is an offset. With five pieces and a limit of 2, the pages are 0 to 2 with
      // cursor "2", 2 to 4 with cursor "4", and 4 to 6 without a cursor, which ends the list.
      const start = Number(cursor ?? 0);
      const end = start + limit;
      return json({
        data: {
          items: pieces.slice(start, end).map(([id, amount]) => ({
            chain_id: chain.plan.id,
            item_id: `${id}`,
            total_items: Number(amount),
            collection_address: collection.address.toLowerCase(),
            collection_name: collection.name,
            collection_standard: collection.standard,
            metadata: describePiece(collection, Number(id), request.origin),
          })),
          paging: end < pieces.length ? { cursor: `${end}` } : {},
        },
        chain_errors: [],
      });
    },

    'GET /proxy/v3/public/:chainId/portfolio/:account/collections/:address/detail': async (
      { origin },
      { account = '', ...params },
    ) => {
      const { chain, collection } = requireCollection(params.chainId, params.address);
      // This `balances` belongs to the plan's collection and hides the interface of the same name
      // above. Supply and owners are counted from it, so transfers on the chain don't change them;
      // only `item_amount` follows the logs.
      const { standard, name, symbol, balances } = collection;
      const held = await readCollectibles(chain, [account]);
      return json({
        data: {
          chain_id: chain.plan.id,
          collection_address: collection.address.toLowerCase(),
          standard,
          name,
          symbol,
          logo: toCollectionLogo(symbol, origin),
          item_amount: held.get(collection.address.toLowerCase())?.size ?? 0,
          total_supply: Object.values(balances).flat().length,
          total_owners: Object.keys(balances).length,
        },
      });
    },
  };
}

const toCollectionLogo = (symbol: string, origin: string) =>
  `${origin}/images/collectibles/${symbol}.png`;

/** The owners' total balance of each token. */
async function readBalances(
  chain: Chain,
  tokens: ReturnType<typeof listTokens>,
  owners: readonly string[],
): Promise<bigint[]> {
  // The native coin has no contract to ask, so Multicall3's `getEthBalance` stands in for
  // `balanceOf`, and both kinds fit into one batch. The calls are ordered by token, then by owner.
  const read = await chain.read(
    tokens.flatMap(({ address, token_standard }) =>
      owners.map(owner => ({
        ...(token_standard === 'native'
          ? { target: MULTICALL3, method: 'getEthBalance' }
          : { target: address, method: 'balanceOf' }),
        abi: balances,
        args: [owner],
      })),
    ),
  );
  // Each token owns a run of `owners.length` answers. With two owners, token 0 has answers 0 and
  // 1, token 1 has 2 and 3. An owner listed twice is counted twice.
  return tokens.map((_, index) =>
    read
      .slice(index * owners.length, (index + 1) * owners.length)
      .reduce<bigint>((sum, amount) => sum + BigInt(amount as bigint), 0n),
  );
}
