import { actionQueue } from 'app/connections/actionQueue';
import { useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { useBottomSheetModal } from 'app/design-system';
import { requestInteractions } from 'app/design-system/time/waiting';
import { crashReports } from 'app/platform/crashReports';
import { ActionType, type FirstPartyActionType } from 'kits/dapp';
import { Component, type ComponentType, type ReactNode, useEffect } from 'react';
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
} satisfies Record<Exclude<ActionType, FirstPartyActionType>, unknown>;

const PAUSE_MS = 100;

/** Shows the sheet for the first request of the queue, while the wallet is unlocked. */
export function PendingActionModals() {
  const action = useAppSelector(state => state.actionQueue.currentAction);
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  const sheet = useBottomSheetModal();
  // Requests of Kestrel's own pages have no sheet.
  const Sheet = action && SHEETS[action.type];
  const id = isUnlocked && Sheet ? action.id : undefined;
  useEffect(() => {
    if (id) requestInteractions(() => sheet.current?.present(), PAUSE_MS);
  }, [id, sheet]);
  if (!id || !Sheet) return null;
  return (
    <RequestBoundary key={id} id={id}>
      <Sheet ref={sheet} action={action} />
    </RequestBoundary>
  );
}

/** Sites influence what their sheets render. If that fails, only the request is refused, and the app keeps running. */
class RequestBoundary extends Component<{ id: string; children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error);
    showGeneralError();
    actionQueue.rejectCurrent({ id: this.props.id });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
