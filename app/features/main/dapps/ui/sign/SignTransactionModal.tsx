import { BottomSheet, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useForwardBottomSheetModal } from 'app/design-system/sheet/sheetHandles';
import { EditTransactionSheet } from 'app/transactions/fees/editor/EditTransactionSheet';
import type { CustomParams } from 'app/transactions/fees/feeData';
import { useFeeCoin } from 'app/transactions/fees/useFees';
import type { TxRequest } from 'app/transactions/requests/TxRequest';
import { useCompleteRequest } from 'app/transactions/requests/useCompleteRequest';
import { NeutralDAppInfo } from 'app/transactions/review/NeutralDAppInfo';
import { TransactionDetails } from 'app/transactions/review/TransactionDetails';
import { useCanHaveRead } from 'app/transactions/review/useCanHaveRead';
import { SimulationResultView } from 'app/transactions/scan/SimulationResultView';
import { ScanStatus, ValidationResultType } from 'app/transactions/scan/scanAnswer';
import { useTransactionScan } from 'app/transactions/scan/useTransactionScan';
import type { DappTransaction } from 'kits/dapp';
import { useState } from 'react';
import { ApprovalSheet } from '../ApprovalSheet';
import { TrustedDomainNotice } from '../connect/TrustedDomainNotice';
import { type ActionSheetProps, useApprovalBottomsheet } from '../useApprovalBottomsheet';
import { SignRequestButtons } from './SignRequestButtons';

const label = appLabels.signTransactionModal;

/** A new contract has no address to be sent to. */
const build = async ({ to = '', ...request }: DappTransaction): Promise<TxRequest> => ({
  ...request,
  to,
});

/** Shows a transaction that a site wants to have sent. What is agreed to is signed as it stands here. */
export function SignTransactionModal({ ref, action }: ActionSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const editor = useBottomSheetModal();
  const { txRequest } = action.payload as { txRequest: DappTransaction };
  const { chainId, from, to = '' } = txRequest;
  const { url = '', icon, trustedLevel, verificationData } = action.metadata;
  const [customParams, setCustomParams] = useState<CustomParams>({});
  const { transactionRequest, proposal, totalFee, isInitialized, error } = useCompleteRequest({
    chainId,
    source: txRequest,
    build,
    customParams,
  });
  const scan = useTransactionScan(transactionRequest, url);
  const coin = useFeeCoin(chainId);
  const { simulation, validation } = scan.data ?? {};
  const known = simulation?.status === ScanStatus.SUCCESS ? simulation : undefined;
  const isShort = isAbove(totalFee?.wei, coin.rawBalance);
  const isDoubtful = validation?.resultType === ValidationResultType.WARNING;
  const warning = isDoubtful ? `${validation?.reason} ${validation?.description}` : undefined;
  const canHaveRead = useCanHaveRead(totalFee?.wei, customParams, warning);
  const { approve, reject, onDismiss } = useApprovalBottomsheet(action, sheet, {
    onApprove: () => transactionRequest && { result: { txRequest: transactionRequest } },
  });
  return (
    <>
      <ApprovalSheet
        ref={sheet}
        onDismiss={onDismiss}
        footer={
          <>
            <Text variant="body-xs" color="text-subdued" textAlign="center" mb="12">
              {label.note}
            </Text>
            <SignRequestButtons
              approveLabel={label.buttonSign}
              rejectLabel={label.buttonCancel}
              isInitialized={isInitialized && !scan.isLoading}
              hasTxError={isShort}
              simulationData={scan.data}
              onApprove={transactionRequest && canHaveRead ? approve : undefined}
              onReject={reject}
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
        {!scan.isUninitialized && (
          <SimulationResultView
            mt="24"
            isLoading={scan.isLoading}
            error={scan.error}
            data={scan.data}
            onRetry={scan.refetch}
          />
        )}
        <Text role="heading" variant="label-m" textTransform="uppercase" mt="24" mb="8">
          {known?.txLabel || label.contract}
        </Text>
        <TransactionDetails
          transactionRequest={transactionRequest ?? { chainId, from, to }}
          coin={coin}
          customParams={customParams}
          recipient={known?.recipient}
          isNativeTransfer={known?.isNativeTransfer}
          totalFeeInNative={totalFee?.native}
          isLoadingFee={!isInitialized}
          errorMessage={isShort ? label.inSufficientFund : error}
          useCustomToast
          onEditSpeed={() => editor.current?.present()}
        />
        {trustedLevel && <TrustedDomainNotice trustedLevel={trustedLevel} />}
      </ApprovalSheet>
      {proposal && (
        <EditTransactionSheet
          ref={editor}
          txRequest={proposal}
          customParams={customParams}
          onSubmit={setCustomParams}
        />
      )}
    </>
  );
}

/** Both in the smallest unit. What isn't known is not too much. */
const isAbove = (amount: string | undefined, limit: string | undefined): boolean =>
  amount !== undefined && limit !== undefined && BigInt(amount) > BigInt(limit);
