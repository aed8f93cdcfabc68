/*
 * Turns a scanned text into an action. `readScannedText` sorts it into an address, a payment
 * request, a WalletConnect pairing or an internal link, and the returned function carries it out.
 * The answer tells only whether the code was recognised: a failure that a toast has already
 * explained still answers `true`. If the scanner was opened to fill in a recipient, an address
 * goes back to the screen below, and pairings and payments with an amount are refused. Slow steps
 * are followed by a check of the focus, so that a late result doesn't move a user who has left.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import {
  establishWCConnection,
  isInvalidUri,
} from 'app/connections/walletConnect/establishWCConnection';
import { waitForWCInitialization } from 'app/connections/walletConnect/startWalletConnect';
import { setAppLoading } from 'app/core/app/appSlice';
import { openInternalLink } from 'app/core/links/openLinks';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGenericWarning } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import type { PaymentRequest } from 'app/transactions/paymentRequest/erc681';
import {
  PaymentRefusal,
  readPaymentRequest,
} from 'app/transactions/paymentRequest/readPaymentRequest';
import { readScannedText } from 'app/transactions/paymentRequest/readScannedText';
import { ScanFrom } from 'app/transactions/ScanFrom';
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';
import { ConnectMethod } from 'kits/dapp';

const label = appLabels.scanQR;

const warn = (content: string) => Toast.arise({ content, intent: 'warning' });

/** Does what a scanned code asks for. Answers whether it was one that the wallet knows. */
export function useScannedCode(): (text: string) => Promise<boolean> {
  const { from, onScan } = useRoute<RouteProp<MainParams, 'ScanQR'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  const isFromRecipient = from === ScanFrom.RECIPIENT;
  // The send that is already under way. `pay` compares its chain with that of a request. Inside
  // the `try` there, the same name means the newly chosen asset instead.
  const asset = useSendTransmission();

  const openAddress = (address: string) => {
    // Replaces the scanner, so that going back from the token list doesn't lead to the camera
    // again.
    if (!isFromRecipient) return navigation.replace('SelectToken', { address });
    // The screen below takes it.
    onScan?.(address);
    navigation.goBack();
  };

  const pay = async (request: PaymentRequest) => {
    if (isFromRecipient) {
      const { address, chainId, functionName, value } = request;
      // For a recipient, a request will do only if it is a bare address on the chain of the send.
      // Even a value of 0 asks for more, because only `undefined` counts as absent.
      const asksForMore = functionName !== undefined || value !== undefined;
      return asksForMore || chainId !== asset?.chainId
        ? warn(label.onlyAddress)
        : openAddress(address);
    }
    // Right after the start it isn't known yet what the account holds.
    dispatch(setAppLoading(true));
    try {
      const { token, recipient, amount } = await readPaymentRequest(request);
      // Whoever has left by then stays there, and keeps the send that they may have begun.
      if (!navigation.isFocused()) return;
      const asset = await setTransmission({ action: 'send', pattern: 'fungible', data: token });
      // Thrown as a refusal so that the `catch` below shows this message. Any other error is
      // logged and gets the generic warning.
      if (!asset) throw new PaymentRefusal(appLabels.paymentRefusals.failed);
      dispatch(setRecipient(recipient));
      void reload();
      navigation.replace('EnterAmount', { amount });
    } catch (error) {
      if (error instanceof PaymentRefusal) return warn(error.message);
      Log.error('handleERC681Data - error:', error);
      showGenericWarning();
    } finally {
      // Also runs after the early return above, so the loading state can't outlast the attempt.
      dispatch(setAppLoading(false));
    }
  };

  /** Answers whether the code is whole. */
  const pair = async (uri: string): Promise<boolean> => {
    if (isFromRecipient) {
      warn(label.onlyAddress);
      // The code is whole, just not wanted here. With `false`, the scanner would add its notice of
      // an invalid code to this warning.
      return true;
    }
    // Right after the start nobody can pair yet.
    dispatch(setAppLoading(true));
    try {
      await waitForWCInitialization();
      await establishWCConnection(uri, ConnectMethod.QR_CODE);
      if (navigation.isFocused()) navigation.goBack();
      return true;
    } catch (error) {
      Log.error('handleWalletConnectData - error:', error);
      // Only a malformed URI counts as an unknown code. After other failures, such as a lost
      // connection, the answer is `true`, and the scanner doesn't call the code invalid.
      return !isInvalidUri(error);
    } finally {
      dispatch(setAppLoading(false));
    }
  };

  return async text => {
    // It takes a moment to find the code in a photo. Whoever has left by then stays where they went.
    if (!navigation.isFocused()) return true;
    const code = readScannedText(text);
    switch (code?.type) {
      case 'address':
        openAddress(code.payload);
        return true;
      case 'erc681':
        await pay(code.payload);
        return true;
      case 'walletconnect':
        return pair(code.payload);
      case 'deeplink':
        await openInternalLink(code.payload);
        return true;
      default:
        // Also reached when the text couldn't be read as anything, because `code?.type` is then
        // `undefined`.
        return false;
    }
  };
}
