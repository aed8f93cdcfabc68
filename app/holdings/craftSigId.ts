import { Sig } from 'app/chains/Sig';
import { z } from 'zod';

/**
 * Makes the ID of an asset within a Zod transform. If the wallet doesn't know the chain, only this asset fails to
 * parse, not the whole list.
 */
export function craftSigId(
  chainId: number,
  address: string,
  context: z.RefinementCtx,
  ...supplemental: string[]
): string {
  try {
    return Sig.craft(chainId, address, ...supplemental);
  } catch {
    context.addIssue(`The wallet doesn't know chain ${chainId}`);
    return z.NEVER;
  }
}
