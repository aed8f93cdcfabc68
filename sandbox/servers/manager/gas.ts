import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const TIPS = { low: 1_000_000_000n, medium: 1_500_000_000n, high: 2_500_000_000n };

/** Fees that fit the chain's latest block. */
export function gasRoutes({ chains }: World): Routes {
  return {
    'GET /proxy/public/v1/:chainName/gas-suggestion': async (_request, { chainName }) => {
      const chain = chains.find(({ plan }) => plan.name === chainName);
      if (!chain) throw new Refusal(404, `No chain ${chainName}`);
      const block = await chain.call('eth_getBlockByNumber', 'latest', false);
      const base = BigInt((block as { baseFeePerGas?: string }).baseFeePerGas ?? 0);
      const levels = Object.entries(TIPS).map(([level, tip]) => [
        level,
        { max_fee_per_gas: `${base * 2n + tip}`, max_priority_fee_per_gas: `${tip}` },
      ]);
      return json({
        type: 'eip1559',
        base_fee_per_gas: `${base}`,
        ...Object.fromEntries(levels),
      });
    },
  };
}
