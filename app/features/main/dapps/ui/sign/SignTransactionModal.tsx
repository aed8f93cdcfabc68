/*
 * Lets the user check, adjust and approve a transaction that a site asks for. The site's request
 * is first normalised to `txRequest`, which feeds the scan, the review and the details.
 * `useCompleteRequest` turns it into `transactionRequest`, the version that gets signed, and runs
 * again with the fees chosen in the editor. On approval that version is frozen in `agreed`, and
 * the sheet hands it over when it closes. Until then, a missing request, a running scan or a fee
 * above the sender's balance blocks the approval.
 */
import { getProvider } from 'app/chains/providers/getProvider';
import { BottomSheet, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { SLOW_NETWORK_MS, useLongWait } from 'app/design-system/time/waiting';
import { useHaveAnswered } from 'app/holdings/ui/useTokenAnswers';
import { quoteLabel } from 'app/transactions/activity/quoteLabel';
import { EditTransactionSheet } from 'app/transactions/fees/editor/EditTransactionSheet';
import type { CustomParams } from 'app/transactions/fees/feeData';
import { useFeeCoin } from 'app/transactions/fees/useFees';
import type { TxRequest } from 'app/transactions/requests/TxRequest';
import {
  type RequestFailure,
  useCompleteRequest,
} from 'app/transactions/requests/useCompleteRequest';
import { NeutralDAppInfo } from 'app/transactions/review/NeutralDAppInfo';
import { TransactionDetails } from 'app/transactions/review/TransactionDetails';
import { RequestReview } from 'app/transactions/scan/RequestReview';
import { readTokenCall } from 'app/transactions/scan/readTokenCall';
import { reviewRequest } from 'app/transactions/scan/reviewRequest';
import { useTransactionScan } from 'app/transactions/scan/useTransactionScan';
import type { DappTransaction } from 'kits/dapp';
import { useEffect, useMemo, useRef, useState } from 'react';
import { ApprovalSheet } from '../ApprovalSheet';
import { TrustedDomainNotice } from '../connect/TrustedDomainNotice';
import { type ActionSheetProps, useApprovalBottomsheet } from '../useApprovalBottomsheet';
import { SignRequestButtons } from './SignRequestButtons';

const label = appLabels.signTransactionModal;

/**
 * The site has already built the transaction, so this step passes it on as it is. Defined outside
 * the component, the function keeps its identity between renders and can't look like a changed
 * input.
 */
const build = async (request: TxRequest) => request;

/**
 * Shows a transaction that a site wants to send. If the user approves it, exactly the transaction shown here is signed.
 */
export function SignTransactionModal({ ref, action }: ActionSheetProps) {
  const editor = useBottomSheetModal();
  const { txRequest: asked } = action.payload as { txRequest: DappTransaction };
  // A transaction that creates a contract has no `to`.
  const txRequest = useMemo((): TxRequest => ({ ...asked, to: asked.to ?? '' }), [asked]);
  const { chainId } = txRequest;
  const { url = '', icon, trustedLevel, verificationData } = action.metadata;
  // Closes the loop with the fee editor: its `onSubmit` sets these values, `useCompleteRequest`
  // takes them in, and the details show them. Empty until the user submits the editor.
  const [customParams, setCustomParams] = useState<CustomParams>({});
  // `transactionRequest` may be `undefined`, so its users below check for it. `proposal` is what
  // the editor starts from: without it, the editor isn't rendered.
  const { transactionRequest, proposal, dataFee, totalFee, isInitialized, error } =
    useCompleteRequest({
      chainId,
      source: txRequest,
      build,
      customParams,
    });
  // Swaps the note above the buttons for a waiting text if completing the request takes long. A
  // `problem` takes the place of both.
  const isSlow = useLongWait(!isInitialized, SLOW_NETWORK_MS);
  // Scans the site's own request rather than the completed one, so fees chosen in the editor don't
  // alter the transaction that is scanned. The last argument tells whether completion has
  // succeeded.
  const scan = useTransactionScan(txRequest, url, transactionRequest !== undefined);
  const coin = useFeeCoin(chainId);
  // Not memoised: the lists that tell tokens from collections may load later than the request.
  const review = reviewRequest(readTokenCall(txRequest), scan);
  // With a fee of 21000 wei and a balance of 20999 this is true; with a balance of 21000 it is
  // false. It is also false until both amounts are known.
  const isShort = isAbove(totalFee?.wei, useSenderBalance(transactionRequest));
  // A shortage comes before any other error, and it is also what disables the button, through
  // `hasTxError`.
  const problem = isShort ? label.inSufficientFund : error && describeFailure(error);
  const { frame, approve, reject } = useApprovalBottomsheet(action, ref, {
    isWhole: useHaveAnswered(chainId, review.tokens) && isInitialized && !scan.isLoading,
    // Reads the ref only when the sheet closes, long after this render has set up `agreed` further
    // down. If the user never agreed, this isn't called, as the request is refused.
    onApprove: () => ({ result: { txRequest: agreed.current } }),
  });
  /** The approved transaction. Fees may change again while the sheet closes. */
  const agreed = useRef<TxRequest>(undefined);
  // Repeats in state what the ref knows, because changing a ref doesn't render again. It disables
  // the button and lets it show a spinner if closing takes long.
  const [isAgreed, setAgreed] = useState(false);
  const agree = () => {
    // A second tap stops at `agreed.current`, so fees that change after the first tap can't
    // replace the approved transaction.
    if (!transactionRequest || !approve || agreed.current) return;
    // Must come before `approve()`, which dismisses the sheet: the answer is read from this ref.
    agreed.current = transactionRequest;
    setAgreed(true);
    approve();
  };
  return (
    <>
      <ApprovalSheet
        {...frame}
        footer={
          <>
            {problem ? (
              <Text
                role="alert"
                variant="body-s"
                color="text-critical"
                textAlign="center"
                numberOfLines={4}
                mb="12"
              >
                {problem}
              </Text>
            ) : (
              <Text
                role={isSlow ? 'status' : undefined}
                variant="body-xs"
                color="text-subdued"
                textAlign="center"
                mb="12"
              >
                {isSlow ? label.waiting : label.note}
              </Text>
            )}
            <SignRequestButtons
              approveLabel={label.buttonSign}
              rejectLabel={label.buttonCancel}
              isInitialized={isInitialized && !scan.isLoading}
              hasTxError={isShort}
              simulationData={scan.data}
              onApprove={transactionRequest && approve && agree}
              onReject={reject}
              isApproving={isAgreed}
            />
          </>
        }
      >
        <BottomSheet.Title>{label.title}</BottomSheet.Title>
        <NeutralDAppInfo
          url={url}
          icon={icon}
          trustedLevel={trustedLevel}
          verificationData={verificationData}
        />
        <RequestReview mt="24" chainId={chainId} scan={scan} review={review} />
        <Text role="heading" variant="label-m" textTransform="uppercase" mt="24" mb="8">
          {quoteLabel(review.txLabel) || label.contract}
        </Text>
        <TransactionDetails
          transactionRequest={txRequest}
          coin={coin}
          customParams={customParams}
          recipient={review.recipient}
          isNativeTransfer={review.recipient?.toLowerCase() === txRequest.to}
          totalFeeInNative={totalFee?.native}
          isLoadingFee={!isInitialized}
          useCustomToast
          onEditSpeed={() => editor.current?.present()}
        />
        {trustedLevel && <TrustedDomainNotice trustedLevel={trustedLevel} />}
      </ApprovalSheet>
      {proposal && (
        <EditTransactionSheet
          ref={editor}
          txRequest={proposal}
          dataFee={dataFee}
          customParams={customParams}
          onSubmit={setCustomParams}
        />
      )}
    </>
  );
}

/**
 * A reason, if there is one, is put into a general sentence; otherwise the kind of failure picks a
 * fixed text.
 */
function describeFailure({ kind, reason }: RequestFailure): string {
  const texts = appLabels.requestErrors;
  return reason ? formatString(texts.refusedBecause, reason) : texts[kind];
}

/**
 * The balance from which the sender pays fees, in wei. The sender may be another account than the wallet's current one.
 */
function useSenderBalance(request: TxRequest | undefined): string | undefined {
  const [balance, setBalance] = useState<string>();
  // Asks again whenever the completed request changes, for example after new fees.
  useEffect(() => {
    if (!request) return;
    // Belongs to this run of the effect. The cleanup clears it, so a late answer for an earlier
    // request can't overwrite the balance of the current one.
    let isWanted = true;
    getProvider({ chainId: request.chainId })
      .getBalance(request.from)
      .then(
        wei => isWanted && setBalance(String(wei)),
        error => Log.error('getFromNativeBalance - error:', error),
      );
    return () => {
      isWanted = false;
    };
  }, [request]);
  // Stays `undefined` until a first balance arrives; a failed call is logged and changes nothing.
  return balance;
}

/** Both amounts are in the smallest unit. `false` if one of them is unknown. */
const isAbove = (amount: string | undefined, limit: string | undefined): boolean =>
  amount !== undefined && limit !== undefined && BigInt(amount) > BigInt(limit);
