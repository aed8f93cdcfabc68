import { store } from 'app/core/store/access';
import { pickFees } from 'app/transactions/fees/feeData';

export type Fees = NonNullable<ReturnType<typeof pickFees>>;

/** The fees that all payments on a chain have now. Nothing where nobody tells them. */
export async function readFees(chainId: number): Promise<Fees | undefined> {
  const { getInstantFeeData } = await import('app/transactions/fees/getInstantFeeData');
  await store.dispatch(getInstantFeeData({ chainId }));
  return pickFees(store.getState().gasEstimation.feeData[chainId]);
}

/** The most that a unit of gas costs. */
export const toGasPrice = ({ maxFeePerGas, gasPrice }: Fees): bigint =>
  BigInt(maxFeePerGas ?? gasPrice ?? 0);
