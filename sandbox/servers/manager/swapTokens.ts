import { ZeroAddress } from 'ethers';
import type { Chain } from '../../chains/Chain.ts';
import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const abi = [
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
];

/** The tokens that can be swapped on a chain: its coin and its ERC-20s, as their contracts describe them. */
export function swapTokenRoutes({ chains }: World): Routes {
  return {
    'GET /proxy/v3/public/swap/tokens': async ({ query, origin }) => {
      const chain = chains.find(({ plan }) => `${plan.id}` === query.get('chainId'));
      if (!chain) throw new Refusal(400, 'The query names no known "chainId"');
      const pattern = (query.get('query') ?? '').toLowerCase();
      const found = (await readTokens(chain)).filter(token =>
        [token.name, token.symbol, token.address].some(it => it.toLowerCase().includes(pattern)),
      );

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

async function readTokens(chain: Chain) {
  const { coin, erc20s } = chain.plan;
  const answers = await chain.read(
    erc20s.flatMap(({ address: target }) =>
      ['name', 'symbol', 'decimals'].map(method => ({ target, abi, method })),
    ),
  );
  return [
    {
      address: ZeroAddress,
      token_standard: 'native',
      decimal: 18,
      name: coin.name,
      symbol: coin.symbol,
    },
    ...erc20s.map(({ address }, index) => ({
      address,
      token_standard: 'erc20',
      decimal: Number(answers[index * 3 + 2]),
      name: String(answers[index * 3]),
      symbol: String(answers[index * 3 + 1]),
    })),
  ];
}
