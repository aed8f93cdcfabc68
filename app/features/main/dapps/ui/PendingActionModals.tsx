import { useAppSelector } from 'app/core/store/hooks';
import { useBottomSheetModal } from 'app/design-system';
import { requestInteractions } from 'app/design-system/time/waiting';
import { ActionType, type OwnActionType } from 'kits/dapp';
import { type ComponentType, useEffect } from 'react';
import { AddChainModal } from './AddChainModal';
import { AuthenticateRequestModal } from './connect/AuthenticateRequestModal';
import { SessionRequestModal } from './connect/SessionRequestModal';
import { SwitchChainModal } from './SwitchChainModal';
import { SignMessageModal } from './sign/SignMessageModal';
import { SignTransactionModal } from './sign/SignTransactionModal';
import type { ActionSheetProps } from './useApprovalBottomsheet';

const SHEETS: { [Type in ActionType]?: ComponentType<ActionSheetProps> } = {
  [ActionType.SESSION_REQUEST]: SessionRequestModal,
  [ActionType.AUTHENTICATE]: AuthenticateRequestModal,
  [ActionType.SIGN_MESSAGE]: SignMessageModal,
  [ActionType.SIGN_TYPED_DATA]: SignMessageModal,
  [ActionType.SIGN_TRANSACTION]: SignTransactionModal,
  [ActionType.ADD_CHAIN]: AddChainModal,
  [ActionType.SWITCH_CHAIN]: SwitchChainModal,
} satisfies Record<Exclude<ActionType, OwnActionType>, unknown>;

const PAUSE_MS = 100;

/** Asks the user about the request at the head of the queue, while the wallet is open. */
export function PendingActionModals() {
  const action = useAppSelector(state => state.actionQueue.currentAction);
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  const sheet = useBottomSheetModal();
  // What the maker's own pages ask for needs no sheet.
  const Sheet = action && SHEETS[action.type];
  const id = isUnlocked && Sheet ? action.id : undefined;
  useEffect(() => {
    if (id) requestInteractions(() => sheet.current?.present(), PAUSE_MS);
  }, [id, sheet]);
  return id && Sheet ? <Sheet key={id} ref={sheet} action={action} /> : null;
}
