import { type SignInRequest, writeSignIn } from 'app/connections/walletConnect/writeSignIn';
import { View } from 'app/design-system';
import { unmask } from 'kits/dapp';
import { findForeignSignIn } from '../../rules/foreignSites';
import { MessageContainer } from '../sign/MessageContainer';
import { SignInNotice } from '../sign/SignInNotice';
import type { ActionSheetProps } from '../useApprovalBottomsheet';
import { ConnectSheet } from './ConnectSheet';

/** Asks whether a dApp may connect and get a signed message, by which the user signs in to it. */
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
      renderMore={({ address }) => {
        const message = unmask(writeSignIn(params, address));
        const signIn = findForeignSignIn(message, metadata);
        return (
          <>
            {signIn?.isElsewhere && (
              <View mt="24">
                <SignInNotice {...signIn} />
              </View>
            )}
            <MessageContainer content={message} asker={metadata} />
          </>
        );
      }}
    />
  );
}
