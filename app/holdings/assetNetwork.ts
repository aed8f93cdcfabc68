import { Sig } from 'app/chains/Sig';
import { z } from 'zod';

/** For Zod transforms: the ID of an asset. If the wallet doesn't know the chain, only this asset fails to parse. */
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
