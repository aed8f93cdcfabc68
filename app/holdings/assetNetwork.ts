import { Sig } from 'app/chains/Sig';
import { z } from 'zod';

/** For schemas: the id of an asset. One of a network that the wallet doesn't know costs itself only. */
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
