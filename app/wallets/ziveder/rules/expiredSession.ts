import type { ExpiredSessionType } from 'app/core/app/appSlice';
import { type MpcError, MpcErrorCode } from 'kits/ziveder/errors';

const RENEW_BEFORE_S = 3 * 24 * 60 * 60;

/** Whether an access token (a JWT) ends within this time. Throws if the text isn't such a token. */
function endsWithin(seconds: number, accessToken: string, now: number): boolean {
  const [, claims = ''] = accessToken.split('.');
  const { exp } = JSON.parse(atob(claims.replaceAll('-', '+').replaceAll('_', '/')));
  return !(exp - now / 1000 > seconds);
}

/** Whether an access token ends within three days. */
export const endsSoon = (accessToken: string, now = Date.now()): boolean =>
  endsWithin(RENEW_BEFORE_S, accessToken, now);

export const hasEnded = (accessToken: string, now = Date.now()): boolean =>
  endsWithin(0, accessToken, now);

const readCode = (message: string): unknown => {
  try {
    return JSON.parse(message).code;
  } catch {
    return undefined;
  }
};

/**
 * What the user has to do after the Ziveder service refused to send its key share: sign in again ("token"), or type the
 * recovery password ("password"). `undefined` if neither helps.
 */
export function toExpiredSession({ code, errorMessage }: MpcError): ExpiredSessionType | undefined {
  const isRequest =
    code === MpcErrorCode.DialSocketFailedCode || code === MpcErrorCode.DoHTTPFailedCode;
  if (isRequest && errorMessage.includes('401')) return 'token';
  if (code === MpcErrorCode.UnauthenticatedCode) return 'token';
  return readCode(errorMessage) === MpcErrorCode.MPCBadResultCode ? 'password' : undefined;
}

/** Like `toExpiredSession`, for a failed check of the backup. */
export function toExpiredBackup(error: unknown): ExpiredSessionType | undefined {
  const message = error instanceof Error ? error.message : '';
  const code = readCode(message);
  if (code === -1) return 'password';
  const isSignedOut = code === MpcErrorCode.DoHTTPFailedCode && message.includes('code is 401');
  return isSignedOut ? 'token' : undefined;
}
