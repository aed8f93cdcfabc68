import { BottomSheet } from 'app/design-system';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { useAccount } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import type { Ref } from 'react';
import type { CompleteTxRequest } from '../../requests/TxRequest';
import { findFreeNonce, holdsNonce } from '../../sending/nonces';
import { findSender, listSent } from '../../sending/sentFromHere';
import type { CustomParams } from '../feeData';
import { useFeeCoin, useOfferedFees } from '../useFees';
import { EditTransactionForm } from './EditTransactionForm';
import { type FeeForm, toCustomParams } from './feeForm';

interface EditTransactionSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  /** The `proposal` of `useCompleteRequest`. The user's changes of the gas limit and nonce aren't in it. */
  txRequest: CompleteTxRequest;
  dataFee: string;
  customParams: CustomParams;
  onSubmit: (customParams: CustomParams) => void;
}

/** Lets the user edit the fee, gas limit and nonce of a transaction. */
export function EditTransactionSheet({
  ref,
  txRequest,
  dataFee,
  customParams,
  onSubmit,
}: EditTransactionSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { chainId, from } = txRequest;
  const feeData = useOfferedFees(chainId, customParams);
  const coin = useFeeCoin(chainId);
  const isMPCAccount = useAccount(from.toLowerCase())?.type === WalletType.MPC;
  const close = () => sheet.current?.dismiss();
  if (!feeData) return null;

  const sent = listSent(findSender(txRequest));
  const { nonce, isNonceProvisional } = txRequest;
  // A node that doesn't know this device's latest transactions yet proposes the nonce of one of them.
  const request = { ...txRequest, nonce: isNonceProvisional ? findFreeNonce(nonce, sent) : nonce };
  const waiting = sent.filter(holdsNonce).map(other => other.nonce);
  const proposal = { feeData, request, dataFee, waiting };
  const submit = (form: FeeForm) => {
    onSubmit(toCustomParams(form, proposal));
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
