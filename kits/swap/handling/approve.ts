import { Contract, type Signer } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { getCurrencyAddress } from '../amounts/Currency';
import { CurrencyAmount } from '../amounts/CurrencyAmount';
import { erc20 } from '../erc20';
import { SwapError } from '../SwapError';
import type { DexHandleQuoteEvent, SendForSwap } from '../types';
import { estimateGas } from './estimateGas';
import { waitForReceipt } from './waitForReceipt';

/** The account that signs approvals and permits, its chain, and the listener for progress. */
export interface Signing {
  readonly provider: ChainProvider;
  /** Connected to the provider. */
  readonly signer: Signer;
  readonly send: SendForSwap;
  readonly emit: (event: DexHandleQuoteEvent) => void;
}

/** Replaces the spender's allowance, which is `allowed` now, with exactly this amount. */
export async function approve(
  amount: CurrencyAmount,
  spender: string,
  allowed: bigint,
  { signer, provider, send, emit }: Signing,
): Promise<void> {
  emit({ state: 'ApprovingToken', data: { amount } });
  const token = new Contract(getCurrencyAddress(amount.currency), erc20, signer);
  const method = token.getFunction('approve');
  const from = await signer.getAddress();
  const run = async (units: bigint) => {
    const approval = { amount: new CurrencyAmount(amount.currency, units), spender };
    const transaction = await method.populateTransaction(spender, units);
    const gas = await estimateGas({ ...transaction, from }, provider);
    const { hash } = await send({ ...transaction, gas, gasLimit: gas }, approval);
    const receipt = await waitForReceipt(provider, hash);
    // A pending approval isn't reported as refused: the user would pay for a second one.
    if (!receipt?.status) throw new SwapError(receipt ? 'REFUSED' : 'NOT_APPROVED');
  };
  // Some tokens accept a new allowance only after the old one has been set to 0.
  const isTaken = await method.staticCall(spender, amount.quotient).then(
    () => true,
    () => allowed === 0n,
  );
  if (!isTaken) await run(0n);
  await run(amount.quotient);
}
