import { json } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const SIMULATED_METHODS = ['eth_sendTransaction', 'personal_sign', 'eth_signTypedData_v4'];

/** The chains that the wallet offers, and on which of them a transaction can be simulated. */
export function chainListRoutes({ chains }: World): Routes {
  const plans = chains.map(chain => chain.plan);
  return {
    'GET /proxy/public/v1/configs': ({ origin }) =>
      json({
        chains: plans.map((plan, index) => ({
          chain_id: plan.id,
          chain_name: plan.name,
          logo_url: `${origin}/images/chains/${plan.name}.svg`,
          display_name: plan.displayName,
          is_mainnet: plan.isMainnet,
          rpc_url: `${origin}/chains/${plan.id}/rpc`,
          free_gas_rpc_url: plan.hasFreeGas ? `${origin}/chains/${plan.id}/free-gas-rpc` : '',
          explorer_url: `${origin}/chains/${plan.id}/explorer`,
          native_token: {
            name: plan.coin.name,
            logo_url: `${origin}/images/tokens/${plan.coin.symbol}.svg`,
            symbol: plan.coin.symbol,
            decimals: 18,
          },
          priority: index + 1,
          default_enabled: true,
        })),
      }),

    'GET /proxy/v3/public/configurations': () =>
      json({
        chains: plans.map(({ id, isMainnet }) => ({
          chainId: id,
          enabled: true,
          simulation: { enabled: isMainnet, methods: isMainnet ? SIMULATED_METHODS : [] },
        })),
      }),
  };
}
