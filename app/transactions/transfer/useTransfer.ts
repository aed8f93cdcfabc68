import { useAppSelector } from 'app/core/store/hooks';
import { useHeldToken } from 'app/holdings/ui/useTokens';
import { useMemo } from 'react';
import type { CustomParams } from '../fees/feeData';
import { useCompleteRequest } from '../requests/useCompleteRequest';
import { getTransactionRequest, type TransferParams } from './getTransactionRequest';
import type { Transmission } from './Transmission';

/** The asset that is being sent. */
export const useSendTransmission = (): Transmission | null =>
  useAppSelector(({ transfer }) => transfer.transmission);

/**
 * What is being sent, with what the account holds of it now: money may come or go while a person types or reads. The
 * transaction is made of the record that was chosen, which stays the same.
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

/** The transaction of a transfer, complete and with its fee, as soon as all of it is known. */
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
