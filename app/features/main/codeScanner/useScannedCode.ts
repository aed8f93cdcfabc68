import { type RouteProp, useRoute } from '@react-navigation/native';
import {
  establishWCConnection,
  isInvalidUri,
} from 'app/connections/walletConnect/establishWCConnection';
import { waitForWCInitialization } from 'app/connections/walletConnect/startWalletConnect';
import { setAppLoading } from 'app/core/app/appSlice';
import { openInternalLink } from 'app/core/links/openLinks';
import type { MainParams } from 'app/core/navigation/routes';
import { ScanFrom } from 'app/core/navigation/ScanFrom';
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
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';
import { ConnectMethod } from 'kits/dapp';

const label = appLabels.scanQR;

const warn = (content: string) => Toast.arise({ content, intent: 'warning' });

/**
 * Returns a function that handles a scanned code. It resolves with `false` if the wallet doesn't know the code's
 * format.
 */
export function useScannedCode(): (text: string) => Promise<boolean> {
  const { from, onScan } = useRoute<RouteProp<MainParams, 'ScanQR'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  const isFromRecipient = from === ScanFrom.RECIPIENT;
  const asset = useSendTransmission();

  const openAddress = (address: string) => {
    if (!isFromRecipient) return navigation.replace('SelectToken', { address });
    // The screen below gets the address.
    onScan?.(address);
    navigation.goBack();
  };

  const pay = async (request: PaymentRequest) => {
    if (isFromRecipient) {
      const { address, chainId, functionName, value } = request;
      const asksForMore = functionName !== undefined || value !== undefined;
      return asksForMore || chainId !== asset?.chainId
        ? warn(label.onlyAddress)
        : openAddress(address);
    }
    // Shows the loading overlay: right after the start of the app, the account's tokens may still be loading.
    dispatch(setAppLoading(true));
    try {
      const { token, recipient, amount } = await readPaymentRequest(request);
      // If the user has left meanwhile, they may have begun another send: that one must stay.
      if (!navigation.isFocused()) return;
      const asset = await setTransmission({ action: 'send', pattern: 'fungible', data: token });
      if (!asset) throw new PaymentRefusal(appLabels.paymentRefusals.failed);
      dispatch(setRecipient(recipient));
      void reload();
      navigation.replace('EnterAmount', { amount });
    } catch (error) {
      if (error instanceof PaymentRefusal) return warn(error.message);
      Log.error('handleERC681Data - error:', error);
      showGenericWarning();
    } finally {
      dispatch(setAppLoading(false));
    }
  };

  /** Resolves with `false` if the URI is invalid. */
  const pair = async (uri: string): Promise<boolean> => {
    if (isFromRecipient) {
      warn(label.onlyAddress);
      return true;
    }
    // Shows the loading overlay: right after the start of the app, WalletConnect may not be ready yet.
    dispatch(setAppLoading(true));
    try {
      await waitForWCInitialization();
      await establishWCConnection(uri, ConnectMethod.QR_CODE);
      if (navigation.isFocused()) navigation.goBack();
      return true;
    } catch (error) {
      Log.error('handleWalletConnectData - error:', error);
      return !isInvalidUri(error);
    } finally {
      dispatch(setAppLoading(false));
    }
  };

  return async text => {
    // Finding the code in a photo takes a moment. If the user has left meanwhile, the code is ignored.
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
        return false;
    }
  };
}
