import { useAppDispatch } from 'app/core/store/hooks';
import { BottomSheet } from 'app/design-system';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { useAccount } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import type { Ref } from 'react';
import type { CompleteTxRequest } from '../../requests/TxRequest';
import { type CustomParams, GasSpeed } from '../feeData';
import { setFeeData } from '../gasEstimationSlice';
import { useFeeCoin, useFeeDataByChainId } from '../useFees';
import { EditTransactionForm } from './EditTransactionForm';
import { type FeeForm, toCustomParams, toFeeRecord } from './feeForm';

interface EditTransactionSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  /** With the wallet's own gas limit and nonce. */
  txRequest: CompleteTxRequest;
  customParams: CustomParams;
  onSubmit: (customParams: CustomParams) => void;
}

/** Lets the user change what a transaction pays, and its gas limit and nonce. */
export function EditTransactionSheet({
  ref,
  txRequest,
  customParams,
  onSubmit,
}: EditTransactionSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const dispatch = useAppDispatch();
  const { chainId, from } = txRequest;
  const feeData = useFeeDataByChainId(chainId);
  const coin = useFeeCoin(chainId);
  const isMPCAccount = useAccount(from.toLowerCase())?.type === WalletType.MPC;
  const close = () => sheet.current?.dismiss();
  if (!feeData) return null;

  const proposal = { feeData, request: txRequest };
  const submit = (form: FeeForm) => {
    if (form.speed === GasSpeed.CUSTOM) {
      dispatch(setFeeData({ chainId, feeData: { custom: toFeeRecord(form, proposal) } }));
    }
    onSubmit(toCustomParams(form));
    close();
  };
  return (
    <BottomSheet.Modal
      ref={sheet}
      snapPoints={['100%']}
      enableDynamicSizing={false}
      enableContentPanningGesture={false}
    >
      <EditTransactionForm
        proposal={proposal}
        customParams={customParams}
        coin={coin}
        isMPCAccount={isMPCAccount}
        onSubmit={submit}
        onClose={close}
      />
    </BottomSheet.Modal>
  );
}
