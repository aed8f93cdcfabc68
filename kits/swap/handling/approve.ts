import { Contract, type ContractMethodArgs } from 'ethers';
import { getCurrencyAddress } from '../amounts/Currency';
import type { CurrencyAmount } from '../amounts/CurrencyAmount';
import type { SwapSetting } from '../protocols/Protocol';
import { SwapError } from '../SwapError';
import { waitForReceipt } from './waitForReceipt';

// Without the answer that some tokens forget to give.
const abi = [
  'function allowance(address owner, address spender) view returns (uint256)',
  'function approve(address spender, uint256 value)',
];

/** Lets the spender take this amount, and no more, unless it may already. */
export async function approve(
  amount: CurrencyAmount,
  spender: string,
  { signer, provider, emit }: SwapSetting,
): Promise<void> {
  const token = new Contract(getCurrencyAddress(amount.currency), abi, signer);
  const allowed: bigint = await token.getFunction('allowance')(await signer.getAddress(), spender);
  if (allowed >= amount.quotient) return;

  emit({ state: 'ApprovingToken', data: { amount } });
  const method = token.getFunction('approve');
  const run = async (...args: ContractMethodArgs<[string, bigint]>) => {
    const { hash } = await method(...args);
    const receipt = await waitForReceipt(provider, hash);
    if (receipt?.status) return;
    throw new SwapError('NOT_APPROVED', 'The token was not approved. Nothing was swapped.');
  };
  // Some tokens want a rest to be taken back before there is a new allowance.
  const isTaken = await method.staticCall(spender, amount.quotient).then(
    () => true,
    () => allowed === 0n,
  );
  if (!isTaken) await run(spender, 0n);
  await run(spender, amount.quotient);
}
