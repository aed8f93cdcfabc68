import { type SignInRequest, writeSignIn } from 'app/connections/walletConnect/writeSignIn';
import { unmask } from 'kits/dapp';
import { MessageContainer } from '../sign/MessageContainer';
import type { ActionSheetProps } from '../useApprovalBottomsheet';
import { ConnectSheet } from './ConnectSheet';

/** Asks whether a dApp may connect and have a message signed by which the user signs in to it. */
export function AuthenticateRequestModal(props: ActionSheetProps) {
  const { payload, metadata } = props.action;
  const { params } = payload as { params: SignInRequest };
  return (
    <ConnectSheet
      {...props}
      toAnswer={({ address }, chainIds) => ({
        account: address,
        chainIds,
        message: writeSignIn(params, address),
      })}
      renderMore={({ address }) => (
        <MessageContainer content={unmask(writeSignIn(params, address))} asker={metadata} />
      )}
    />
  );
}
