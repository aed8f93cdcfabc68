import { store } from 'app/core/store/access';
import { pickFees } from 'app/transactions/fees/feeData';

export type Fees = NonNullable<ReturnType<typeof pickFees>>;

/** The present fees of a chain, the same as for payments. `undefined` if they are unknown. */
export async function readFees(chainId: number): Promise<Fees | undefined> {
  const { getInstantFeeData } = await import('app/transactions/fees/getInstantFeeData');
  await store.dispatch(getInstantFeeData({ chainId }));
  return pickFees(store.getState().gasEstimation.feeData[chainId]);
}

/** The maximum price of a unit of gas, in wei. */
export const toGasPrice = ({ maxFeePerGas, gasPrice }: Fees): bigint =>
  BigInt(maxFeePerGas ?? gasPrice ?? 0);
