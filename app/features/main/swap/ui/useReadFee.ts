import { useAppSelector } from 'app/core/store/hooks';
import { useCanHaveRead } from 'app/transactions/review/useCanHaveRead';
import { useState } from 'react';
import type { NetworkFee } from '../state/dexSlice';
import { isCoveredBy, selectNetworkFee } from '../state/networkFee';

/**
 * The fee that a press agrees to. One that has just risen counts once there was time to read it, and until then the
 * last one does. Nothing while that wouldn't do. Only other tokens are somebody's own choice: the server can have
 * another provider take the place of the last one.
 */
export function useReadFee(): NetworkFee | undefined {
  const fee = useAppSelector(selectNetworkFee);
  const tokens = useAppSelector(({ dex }) => `${dex.tokenIn} ${dex.tokenOut}`);
  const canHaveRead = useCanHaveRead({
    price: fee?.cost?.amount.toExact(),
    choice: fee && tokens,
    leap: 1,
  });
  const [read, setRead] = useState(fee);
  if (canHaveRead && read !== fee) setRead(fee);
  if (canHaveRead) return fee;
  if (!fee || !read) return undefined;
  if (!fee.cost) return read.way === fee.way ? read : undefined;
  const { amount, currency } = fee.cost;
  const isSameCoin = read.cost?.currency.chainId === currency.chainId;
  return isSameCoin && isCoveredBy(read, amount.quotient) ? read : undefined;
}
