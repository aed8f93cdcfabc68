import { Contract } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { getCurrencyAddress } from '../amounts/Currency';
import type { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import type { WrittenSwap } from '../protocols/Protocol';
import type { Permit } from '../protocols/writeRouterCall';
import { approve, type Signing } from './approve';
import { signPermit } from './signPermit';

/** A swap, and its spender's allowance before anything is signed. */
export interface AllowedSwap extends WrittenSwap {
  readonly allowed: bigint;
}

export async function readAllowance(
  { currency }: CurrencyAmount,
  { spender }: WrittenSwap,
  owner: string,
  provider: ChainProvider,
): Promise<bigint> {
  if (!spender) return 0n;
  const token = new Contract(getCurrencyAddress(currency), erc20, provider);
  return token.getFunction('allowance')(owner, spender);
}

/**
 * Lets the swap's spender take this amount and no more. Returns a signed permit for the swap to include, or else waits
 * until an approval is mined. Does nothing if the present allowance is enough.
 */
export async function allow(
  amount: CurrencyAmount,
  { spender, takesPermit, allowed }: AllowedSwap,
  signing: Signing,
): Promise<Permit | undefined> {
  if (!spender || allowed >= amount.quotient) return undefined;
  const permit = takesPermit ? await signPermit(amount, spender, signing) : undefined;
  if (!permit) await approve(amount, spender, allowed, signing);
  return permit;
}
