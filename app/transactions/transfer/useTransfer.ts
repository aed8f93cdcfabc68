import { useAppSelector } from 'app/core/store/hooks';
import { useHeldToken } from 'app/holdings/ui/useTokens';
import { useMemo } from 'react';
import type { CustomParams } from '../fees/feeData';
import { useCompleteRequest } from '../requests/useCompleteRequest';
import { getTransactionRequest, type TransferParams } from './getTransactionRequest';
import type { Transmission } from './Transmission';

export const useSendTransmission = (): Transmission | null =>
  useAppSelector(({ transfer }) => transfer.transmission);

/**
 * The chosen asset with the account's present balance, which may change while the user types or reads. Build the
 * transaction from `chosen`, which stays the same object.
 */
export function useAssetWithBalance(chosen: Transmission): Transmission {
  const { balance, rawBalance, exchange } = useHeldToken(chosen.chainId, chosen.address) ?? {};
  const exchangePrice = exchange?.price ?? chosen.exchangePrice;
  return useMemo(
    () => (rawBalance === undefined ? chosen : { ...chosen, balance, rawBalance, exchangePrice }),
    [chosen, balance, rawBalance, exchangePrice],
  );
}

interface Options extends Partial<TransferParams> {
  asset: Transmission;
  customParams?: CustomParams;
}

const AS_PROPOSED: CustomParams = {};

/** Completes the transaction of a transfer. `transactionRequest` is `undefined` until all of it is known. */
export function useTransferTransactionRequest(transfer: Options) {
  const { from, to, amount, asset, customParams = AS_PROPOSED } = transfer;
  const source = useMemo(
    () => (from && to && amount !== undefined ? { from, to, amount, asset } : undefined),
    [from, to, amount, asset],
  );
  return useCompleteRequest({
    chainId: asset.chainId,
    source,
    build: getTransactionRequest,
    customParams,
  });
}
