import { toRawAmount } from 'app/amounts/toRawAmount';
import { useAppSelector } from 'app/core/store/hooks';
import { useTokenAnswers } from 'app/holdings/ui/useTokenAnswers';
import { generateERC681URL } from 'app/transactions/paymentRequest/erc681';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { isAddress, toChecksumAddress } from 'kits/chains';
import { useMemo } from 'react';

export interface ReceiveRequest {
  asset: Transmission;
  chainId: number;
  /** In whole tokens. */
  amount: string;
  /** Milliseconds since the epoch. */
  expiry: number;
}

/**
 * The current account's address, its payment request, and the text of the QR code. There is no text if the token's
 * contract has other decimals than the token list: payers would send a wrong amount.
 */
export function useReceiveCode() {
  const owner = useOwnerAddress();
  const {
    chainId,
    transmission: asset,
    amount,
    expiry = 0,
  } = useAppSelector(state => state.receive);
  const isWrong = useHasOtherDecimals(asset);
  return useMemo(() => {
    const address = isAddress(owner) ? toChecksumAddress(owner) : '';
    const request: ReceiveRequest | undefined =
      asset && amount && chainId ? { asset, amount, chainId, expiry } : undefined;
    if (!request) return { address, text: address };
    return { address, request, text: isWrong ? undefined : writeRequest(address, request) };
  }, [owner, chainId, asset, amount, expiry, isWrong]);
}

/** Whether the token's contract returns other decimals than the token list. Until it responds, the list counts. */
function useHasOtherDecimals(asset: Transmission | undefined): boolean {
  const tokens = asset && !asset.isNative ? [asset] : [];
  const answers = useTokenAnswers(
    asset?.chainId ?? 0,
    tokens.map(({ address }) => address),
  );
  return tokens.some(
    ({ address, decimals }) => (answers.get(address)?.decimals ?? decimals) !== decimals,
  );
}

function writeRequest(address: string, { asset, chainId, amount, expiry }: ReceiveRequest): string {
  const value = toRawAmount(amount, asset.decimals);
  const until = { expiry: `${expiry}` };
  return asset.isNative
    ? generateERC681URL({ address, chainId, value, parameters: until })
    : generateERC681URL({
        address: asset.address,
        chainId,
        functionName: 'transfer',
        value,
        parameters: { ...until, address },
      });
}
