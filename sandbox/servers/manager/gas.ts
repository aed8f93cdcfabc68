import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const TIPS = { low: 1_000_000_000n, medium: 1_500_000_000n, high: 2_500_000_000n };

/** Fee suggestions for the latest block: gas prices on legacy chains, maximum and priority fees on the others. */
export function gasRoutes({ chains }: World): Routes {
  return {
    'GET /proxy/public/v1/:chainName/gas-suggestion': async (_request, { chainName }) => {
      const chain = chains.find(({ plan }) => plan.name === chainName);
      if (!chain) throw new Refusal(404, `No chain ${chainName}`);
      const block = await chain.call('eth_getBlockByNumber', 'latest', false);
      const base = BigInt((block as { baseFeePerGas?: string }).baseFeePerGas ?? 0);
      const suggest = (toFees: (tip: bigint) => object) =>
        Object.fromEntries(Object.entries(TIPS).map(([level, tip]) => [level, toFees(tip)]));

      if (chain.plan.feeType === 'legacy') {
        // The base fee rises by an eighth with each block at most.
        const price = base + base / 4n;
        return json({ type: 'legacy', ...suggest(tip => ({ gas_price: `${price + tip}` })) });
      }
      return json({
        type: 'eip1559',
        base_fee_per_gas: `${base}`,
        ...suggest(tip => ({
          max_fee_per_gas: `${base * 2n + tip}`,
          max_priority_fee_per_gas: `${tip}`,
        })),
      });
    },
  };
}
