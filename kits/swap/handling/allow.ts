import { Contract } from 'ethers';
import { getCurrencyAddress } from '../amounts/Currency';
import type { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import type { WrittenSwap } from '../protocols/Protocol';
import type { Permit } from '../protocols/writeRouterCall';
import { approve, type Signing } from './approve';
import { signPermit } from './signPermit';

/**
 * Lets a swap take this amount, and no more, unless it may already: by a permit that it brings along, or by an
 * approval before it.
 */
export async function allow(
  amount: CurrencyAmount,
  { spender, takesPermit }: WrittenSwap,
  signing: Signing,
): Promise<Permit | undefined> {
  if (!spender) return undefined;
  const token = new Contract(getCurrencyAddress(amount.currency), erc20, signing.provider);
  const owner = await signing.signer.getAddress();
  const allowed: bigint = await token.getFunction('allowance')(owner, spender);
  if (allowed >= amount.quotient) return undefined;
  const permit = takesPermit ? await signPermit(amount, spender, signing) : undefined;
  if (!permit) await approve(amount, spender, allowed, signing);
  return permit;
}
