/*
 * Asks the user to sign a message or typed data. The request's payload goes to a scan, whose
 * result is combined with what can be read from the payload itself into one review. That review
 * and the scan also decide when the sheet counts as complete, and so when signing becomes
 * possible. The buttons only close the sheet; the callbacks given to `useApprovalBottomsheet` run
 * once it is dismissed.
 */
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useHaveAnswered } from 'app/holdings/ui/useTokenAnswers';
import { CopyableAddress } from 'app/transactions/review/CopyableAddress';
import { NeutralDAppInfo } from 'app/transactions/review/NeutralDAppInfo';
import { RequestReview } from 'app/transactions/scan/RequestReview';
import { readSignature, type SignatureRequest } from 'app/transactions/scan/readSignature';
import { reviewRequest } from 'app/transactions/scan/reviewRequest';
import { generateJsonRPCRequest } from 'app/transactions/scan/transactionScan';
import { useRequestScan } from 'app/transactions/scan/useTransactionScan';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { ActionType, RPC_METHODS } from 'kits/dapp';
import { findForeignSignIn } from '../../rules/foreignSites';
import { ApprovalSheet } from '../ApprovalSheet';
import { type ActionSheetProps, useApprovalBottomsheet } from '../useApprovalBottomsheet';
import { iconPicker } from './iconPicker';
import { MessageContainer } from './MessageContainer';
import { SignInNotice } from './SignInNotice';
import { SignRequestButtons } from './SignRequestButtons';

const label = appLabels.signMessageModal;

/** Shows a message that a site wants to have signed. */
export function SignMessageModal({ ref, action }: ActionSheetProps) {
  const payload = action.payload as SignatureRequest;
  const { message, address, chainId } = payload;
  // The empty default lets the scan, the tracking and the site's info take `url` as a plain
  // string. If `isClaimed` is set, the app's own icon isn't looked up and the icon from the
  // metadata is shown. The same happens if `iconPicker` returns "" or `undefined`.
  const { url = '', icon, isClaimed, trustedLevel, verificationData } = action.metadata;
  const scan = useMessageScan(action.type, payload, url);
  // Looks for a sign-in in the message, judged against the requesting site. Without a result, the
  // review is shown without a notice.
  const signIn = findForeignSignIn(message, action.metadata);
  // Not memoised: it shows the tokens that the account holds first, and their list may load later than the request.
  const review = reviewRequest(readSignature(payload), scan);
  // Both events carry the site's URL as their source, so approvals and refusals can be compared by
  // site.
  const track = (event: string) => trackClick(TrackingCategory.Sign, event, { source: url });
  const { frame, approve, reject } = useApprovalBottomsheet(action, ref, {
    isWhole: useHaveAnswered(chainId, review.tokens) && !scan.isLoading,
    // Runs when the sheet has closed, not at the tap. The empty object matters: it approves
    // without a result, whereas `undefined` would refuse the request.
    onApprove: () => {
      track('approve-sign-message');
      return {};
    },
    // Also runs if the user drags the sheet away without tapping a button, so such a refusal is
    // tracked too.
    onReject: () => track('reject-sign-message'),
  });
  return (
    <ApprovalSheet
      {...frame}
      footer={
        <SignRequestButtons
          approveLabel={label.buttonSign}
          rejectLabel={label.buttonCancel}
          isInitialized={!scan.isLoading}
          simulationData={scan.data}
          onApprove={approve}
          onReject={reject}
        />
      }
    >
      <BottomSheet.Title>{label.preview}</BottomSheet.Title>
      <NeutralDAppInfo
        url={url}
        icon={(!isClaimed && iconPicker(url)) || icon}
        trustedLevel={trustedLevel}
        verificationData={verificationData}
      />
      <RequestReview mt="24" chainId={chainId} scan={scan} review={review}>
        {signIn && <SignInNotice {...signIn} />}
      </RequestReview>
      <Text role="heading" variant="body-m-strong" mt="24">
        {label.details}
      </Text>
      <View flexDirection="row" justifyContent="space-between" gap="12" mt="8">
        <Text variant="body-s" color="text-subdued">
          {label.requestTo}
        </Text>
        <View alignItems="flex-end" flexShrink={1}>
          <NameResolverText
            address={address}
            includeWalletName
            refetchOnMountOrArgChange
            variant="body-s-strong"
            numberOfLines={1}
          />
          <CopyableAddress
            address={address}
            dashed
            useCustomToast
            textProps={{ variant: 'body-s' }}
          />
        </View>
      </View>
      <MessageContainer content={message} asker={action.metadata} />
    </ApprovalSheet>
  );
}

/** Lets the server scan what signing the message would allow. */
function useMessageScan(
  type: ActionType,
  { address, original, chainId }: SignatureRequest,
  url: string,
) {
  // Each action type other than typed data is scanned as a personal message.
  const method =
    type === ActionType.SIGN_TYPED_DATA
      ? RPC_METHODS.SIGN_TYPED_DATA_V4
      : RPC_METHODS.PERSONAL_SIGN;
  // The scan gets `original`, while the sheet displays `message`: both come from the same payload.
  const data = generateJsonRPCRequest(method, [address, original]);
  return useRequestScan({ chainId, url, address, data });
}
