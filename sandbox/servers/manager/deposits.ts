import { json } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { listExchangeOffers } from '../exchangeOffers.ts';
import type { World } from '../World.ts';

/** The user's location, and the coins that can be bought there. */
export function depositRoutes(world: World): Routes {
  return {
    'GET /wallet-manager/v2/public/location': () => json({ country: 'US', currency_code: 'USD' }),

    'GET /proxy/public/v1/coinbase/get-buy-options': () => {
      const byCoin = Map.groupBy(listExchangeOffers(world), ({ coin }) => coin);
      return json({
        purchase_currencies: Array.from(byCoin, ([symbol, offers]) => ({
          symbol,
          networks: offers.map(({ chain, contract }) => ({
            chain_id: `${chain.plan.id}`,
            contract_address: contract,
          })),
        })),
      });
    },
  };
}
