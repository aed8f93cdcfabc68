import { useAppSelector } from 'app/core/store/hooks';
import { useMemo } from 'react';
import type { CustomParams } from '../fees/feeData';
import { useCompleteRequest } from '../requests/useCompleteRequest';
import { getTransactionRequest, type TransferParams } from './getTransactionRequest';
import type { Transmission } from './Transmission';

/** The asset that is being sent. */
export const useSendTransmission = (): Transmission | null =>
  useAppSelector(({ transfer }) => transfer.transmission);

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
