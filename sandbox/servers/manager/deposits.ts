import { json } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

/** Where the user is, and what can be bought there. */
export function depositRoutes({ chains }: World): Routes {
  return {
    'GET /wallet-manager/v2/public/location': () => json({ country: 'US', currency_code: 'USD' }),

    'GET /proxy/public/v1/coinbase/get-buy-options': () => {
      const contracts = chains
        .filter(({ plan }) => plan.isMainnet)
        .flatMap(({ plan }) =>
          plan.erc20s
            .filter(token => !token.isUnverified)
            .map(({ symbol, address }) => ({
              symbol,
              network: { chain_id: `${plan.id}`, contract_address: address },
            })),
        );
      const bySymbol = Map.groupBy(contracts, ({ symbol }) => symbol);
      return json({
        purchase_currencies: Array.from(bySymbol, ([symbol, found]) => ({
          symbol,
          networks: found.map(({ network }) => network),
        })),
      });
    },
  };
}
