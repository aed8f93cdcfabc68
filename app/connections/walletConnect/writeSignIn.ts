import type { AuthTypes } from '@walletconnect/types';
import { toCaipAccount } from './caip';
import { getWalletClient } from './client';

/** The fields of the sign-in message (EIP-4361) that a dApp wants signed when it connects. */
export type SignInRequest = AuthTypes.PayloadParams;

/** The CAIP-10 ID of the account that signs in, on the first of the chains. */
export const toIssuer = ({ chains: [chain = ''] }: SignInRequest, address: string): string =>
  toCaipAccount(address, chain);

/** The message by which an account signs in to a dApp. */
export function writeSignIn(request: SignInRequest, address: string): string {
  const client = getWalletClient();
  if (!client) throw new Error("The WalletConnect client isn't running");
  return client.formatAuthMessage({ request, iss: toIssuer(request, address) });
}
