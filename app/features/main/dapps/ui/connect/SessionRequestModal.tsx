import type { ActionSheetProps } from '../useApprovalBottomsheet';
import { ConnectSheet } from './ConnectSheet';

/** Asks whether a site or a dApp may connect. */
export const SessionRequestModal = (props: ActionSheetProps) => (
  <ConnectSheet
    {...props}
    tracked={{ source: props.action.metadata.url ?? '' }}
    toAnswer={({ address }, chainIds) => ({ accounts: [address], chainIds })}
  />
);
