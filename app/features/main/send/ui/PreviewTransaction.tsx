/*
 * Shows a prepared payment for review, and sends it once the user confirms. `Review` builds the
 * request from the asset, the recipient and the stored amount, has it scanned, and checks the
 * funds again with the present fee. Only when nothing stands against it does the button receive
 * the request. `useSending` then sends it, guards against a second payment, and leaves for the
 * list of activities. The asset object itself identifies the payment: it is the key in
 * `confirmedAssets`, in the store and for the transfer.
 */
import { useIsFocused, usePreventRemove } from '@react-navigation/native';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { useChainConfigByChainId, useCurrentChainConfigId } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { store } from 'app/core/store/access';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text, useBottomSheetModal, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { SLOW_NETWORK_MS, useLongWait } from 'app/design-system/time/waiting';
import { quoteLabel } from 'app/transactions/activity/quoteLabel';
import { EditTransactionSheet } from 'app/transactions/fees/editor/EditTransactionSheet';
import type { CustomParams } from 'app/transactions/fees/feeData';
import { useFeeCoin } from 'app/transactions/fees/useFees';
import type { CompleteTxRequest } from 'app/transactions/requests/TxRequest';
import { NeutralDAppInfo } from 'app/transactions/review/NeutralDAppInfo';
import { TransactionDetails } from 'app/transactions/review/TransactionDetails';
import { usePaymentTakesTaps } from 'app/transactions/review/useTakesTaps';
import { RequestReview } from 'app/transactions/scan/RequestReview';
import { readTokenCall } from 'app/transactions/scan/readTokenCall';
import { reviewRequest } from 'app/transactions/scan/reviewRequest';
import { ValidationResultType } from 'app/transactions/scan/scanAnswer';
import { useCanSimulate, useTransactionScan } from 'app/transactions/scan/useTransactionScan';
import { transferAsset } from 'app/transactions/sending/sendAndTell';
import { getDefaultTransactionRequest } from 'app/transactions/transfer/getTransactionRequest';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { clearTransferCache, recordRecentRecipient } from 'app/transactions/transfer/transferSlice';
import {
  useAssetWithBalance,
  useTransferTransactionRequest,
} from 'app/transactions/transfer/useTransfer';
import { useIsViewOnly, useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useCallback, useEffect, useState } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { describeAmount } from '../rules/describeAmount';
import { describeFailure } from '../rules/describeFailure';
import { type FundsProblem, findFundsProblem } from '../rules/funds';
import { confirmedAssets, useSendStep } from './useSendStep';

const label = appLabels.previewTransaction;

/** The last step of a send: the user reviews and confirms it. */
export function PreviewTransaction() {
  const { asset, recipient } = useSendStep({ content: label.noTransmission, intent: 'danger' });
  return asset && recipient && <Review asset={asset} recipient={recipient} />;
}

/**
 * Takes `isNonceProvisional` out of the request, so that it isn't part of the tracked data.
 */
const track = (name: string, { isNonceProvisional: _, ...request }: CompleteTxRequest) =>
  trackClick(TrackingCategory.Send, name, { transaction_request: request });

function Review({ asset, recipient }: { asset: Transmission; recipient: string }) {
  const from = useOwnerAddress();
  const isViewOnly = useIsViewOnly();
  const amount = useAppSelector(state => state.transfer.amount ?? '0');
  const coin = useFeeCoin(asset.chainId);
  const [customParams, setCustomParams] = useState<CustomParams>({});
  // The prices that the previous step fixed when the user chose the maximum of a native coin.
  // Otherwise it is `undefined`.
  const reserved = useAppSelector(state => state.transfer.reserved);
  // What the user submits in the editor is spread last, so it wins over the stored reservation if
  // it has a `reserved` of its own.
  const choice = { reserved, ...customParams };
  // An ERC-721 token can't be divided or sent in numbers, so its amount is '0' here. This also
  // passes the balance check below. The heading still uses the stored amount.
  const transfer = {
    from,
    to: recipient,
    asset,
    amount: asset.standard === 'erc721' ? '0' : amount,
  };
  const { transactionRequest, proposal, dataFee, totalFee, isInitialized, error } =
    useTransferTransactionRequest({ ...transfer, customParams: choice });
  const asked = useTransactionScan(transactionRequest);
  // The scan can't begin before the request is ready. On a chain that can be simulated, it is
  // shown as loading from the start, so the review has its place at once and doesn't push the
  // content down later. This also keeps the button disabled.
  const isScanAhead = useCanSimulate(asset.chainId) && !isInitialized;
  const scan = isScanAhead ? { ...asked, isLoading: true, isUninitialized: false } : asked;
  // Gives the details something to show while the request is being prepared or after that has
  // failed. It is only for display: the button sends `transactionRequest`.
  const shown = transactionRequest ?? getDefaultTransactionRequest(transfer);
  const review = reviewRequest(readTokenCall(shown), scan);
  const editor = useBottomSheetModal();
  const { isSending, isSlow, send } = useSending(asset, recipient);

  // Checked again, because the balance and the fee may have changed since the amount was typed.
  const shortage = findFundsProblem(transfer.amount, {
    asset: useAssetWithBalance(asset),
    coinBalance: coin.rawBalance,
    fee: totalFee?.wei,
  });
  // Ignored once the payment is being sent: by then the balance may already be lower by the amount.
  const problem = isSending ? undefined : shortage;
  // Preparing can also end with neither an error nor a request. `describeFailure` then gets
  // `undefined` and answers with the text for an unknown fee.
  const hasFailed = error !== undefined || (isInitialized && !transactionRequest);
  // A shortage comes first. It is the more exact reason, and the user can do something about it.
  const fault = problem
    ? describeProblem(problem, coin.symbol)
    : hasFailed && describeFailure(error, asset);
  // The argument becomes true only when there is a request and its scan is no longer loading, so a
  // tap can't count before the user has had the result on the screen.
  const takesTaps = usePaymentTakesTaps(transactionRequest && !scan.isLoading);
  // Only this verdict blocks the payment. Without scan data, this is false and the payment stays
  // possible.
  const isMalicious = scan.data?.validation.resultType === ValidationResultType.MALICIOUS;
  const isJudged = !scan.isLoading && !isMalicious;
  // Either the request itself or a falsy value. So the button sends the very request that all
  // these conditions were checked for. Unlike in the previous step, a fee that can't be paid
  // blocks here too.
  const sendable = !isViewOnly && !problem && isJudged && takesTaps && transactionRequest;

  return (
    <ScreenBox edges={['bottom']}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ gap: 16, paddingVertical: 16 }}
      >
        <NeutralDAppInfo isInternal />
        {!scan.isUninitialized && (
          <RequestReview chainId={asset.chainId} scan={scan} review={review} />
        )}
        <View flexDirection="row" alignItems="baseline" justifyContent="space-between" gap="12">
          <Text role="heading" variant="h5">
            {quoteLabel(review.txLabel) || label.title}
          </Text>
          <Text variant="body-m-strong" textAlign="right" flexShrink={1}>
            {describeAmount(asset, amount)}
          </Text>
        </View>
        <TransactionDetails
          transactionRequest={shown}
          coin={coin}
          customParams={customParams}
          recipient={recipient}
          isNativeTransfer={asset.isNative}
          totalFeeInNative={totalFee?.native}
          isLoadingFee={!isInitialized}
          onEditSpeed={() => {
            if (!transactionRequest) return;
            track('Edit Gas Fee', transactionRequest);
            editor.current?.present();
          }}
        />
      </ScrollView>
      <Text
        role={isSlow ? 'status' : undefined}
        variant="body-xs"
        color="text-subdued"
        textAlign="center"
        mt="8"
      >
        {isSlow ? label.waiting : label.note}
      </Text>
      {fault && (
        <ReanimatedView entering={FadeIn} exiting={FadeOut} role="alert" mt="8">
          <Announced content={fault} />
          <Text variant="body-s" color="text-critical" textAlign="center">
            {fault}
          </Text>
        </ReanimatedView>
      )}
      <Button
        mt="12"
        mb="16"
        loading={isSending}
        disabled={!sendable || isSending}
        onPress={() => sendable && send(sendable)}
      >
        {isViewOnly ? label.viewOnly : label.confirm}
      </Button>
      {proposal && (
        <EditTransactionSheet
          ref={editor}
          txRequest={proposal}
          dataFee={dataFee}
          customParams={choice}
          onSubmit={setCustomParams}
        />
      )}
    </ScreenBox>
  );
}

/**
 * The default symbol applies when the symbol of the coin is `undefined`.
 */
function describeProblem(problem: FundsProblem, coinSymbol = label.nativeBalance) {
  switch (problem) {
    case 'insufficientBalance':
      return label.errors.insufficientBalance;
    case 'insufficientGasFee':
      return formatString(label.errors.insufficientGasFee, coinSymbol);
    // Only 'invalid' gets here.
    default:
      return appLabels.common.errorMessage;
  }
}

/**
 * Sends the payment once, and then opens the list of activities. After a failure, `send` can be called again.
 *
 * If the payment was sent or is still being sent when the screen closes, it is cleared from the store. A payment that
 * the user has begun meanwhile stays there.
 */
function useSending(asset: Transmission, recipient: string) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const chainConfig = useChainConfigByChainId(asset.chainId);
  const currentId = useCurrentChainConfigId();
  // Goes from `undefined` to 'sending' and then to 'sent', or back to `undefined` after a failure.
  // `isSending` is true for 'sent' as well, so the button stays disabled until the screen has
  // closed.
  const [progress, setProgress] = useState<'sending' | 'sent'>();
  const isFocused = useIsFocused();

  // After going back, the user could send the same again, unaware that it is already being sent.
  usePreventRemove(progress === 'sending', () => {});
  // The network is passed on only if it differs from the current one, so that the list shows the
  // network of this payment.
  const leave = useLatestHandler(() => {
    const id = chainConfig && getChainConfigId(chainConfig);
    const params = id && id !== currentId ? { chainConfigId: id } : undefined;
    navigation.popTo('Home', { screen: 'Activity', params });
  });
  // If another screen lies on top when the payment has been sent, this waits until the user comes
  // back. It runs after the render with 'sent', in which `usePreventRemove` no longer holds the
  // screen.
  useEffect(() => {
    if (progress === 'sent' && isFocused) leave();
  }, [progress, isFocused, leave]);
  // Handed to `transferAsset`. If the user is elsewhere by then, a toast brings the news instead
  // of the navigation.
  const end = useLatestHandler(() => {
    setProgress('sent');
    // `isFocused` stays true if the screen has closed meanwhile.
    if (!navigation.isFocused()) Toast.arise({ content: label.sentMeanwhile, intent: 'success' });
  });
  // Compares the objects, not their contents, so the same token chosen again counts as another
  // payment. The store is read directly, because the answer is needed at the moment of closing.
  const isStillChosen = useCallback(
    () => store.getState().transfer.transmission === asset,
    [asset],
  );
  // After a failure, the asset is no longer in `confirmedAssets`, so closing the screen leaves the
  // payment in the store.
  useEffect(
    () => () => {
      // Clears the send only when this screen unmounts, even if the lock replaces it. Earlier, its content would vanish
      // while the user looks at it.
      if (confirmedAssets.has(asset) && isStillChosen()) dispatch(clearTransferCache());
    },
    [dispatch, asset, isStillChosen],
  );

  // The set lives outside the component, so it also stops a second tap before the next render, and
  // a second screen with the same asset.
  const send = async (request: CompleteTxRequest) => {
    if (confirmedAssets.has(asset)) return;
    confirmedAssets.add(asset);
    // One time for both the recent recipient and the transfer.
    const confirmedAt = Date.now();
    setProgress('sending');
    dispatch(recordRecentRecipient({ address: recipient, recordAt: confirmedAt }));
    // The asset is the idempotency key: the object stays the same until the user chooses an asset again, so a retry
    // can't pay twice.
    const hash = await transferAsset(request, end, { idempotencyKey: asset, confirmedAt });
    // Tracked with or without a hash, so a payment that didn't go out is counted as confirmed too.
    track('Confirm Transaction', request);
    if (hash) return;
    // There is no hash, so the payment may be confirmed again. Without this, the first line of
    // `send` would ignore every further tap.
    confirmedAssets.delete(asset);
    setProgress(undefined);
  };
  // Changes the note above the button to a notice about waiting if sending takes longer than the
  // limit.
  const isSlow = useLongWait(progress === 'sending', SLOW_NETWORK_MS);
  return { isSending: progress !== undefined, isSlow, send };
}
