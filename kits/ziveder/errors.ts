import { ServiceError } from './fetchFromService';

/** Codes by which the wallet's screens distinguish failures. */
export const MpcErrorCode = {
  /** The service didn't respond. */
  DialSocketFailedCode: 1,
  /** The service refused the request. `errorMessage` contains the HTTP status. */
  DoHTTPFailedCode: 2,
  UnauthenticatedCode: 3,
  /** The service's rules forbid this signature. The service has no such rules yet, so this code never occurs. */
  MPCInitializeProtocolFailedCode: 4,
  /** The device's key share was replaced. The recovery password restores the new one. */
  MPCBadResultCode: 5,
} as const;

export const MpcEvents = { ERROR: 'error' } as const;

export interface MpcError {
  code: number;
  errorMessage: string;
  serverErrorCode: number | null;
  closedReason: string;
}

export type MpcListener = (event: string, error?: MpcError) => void;

/** The event that listeners get for a failed request for a key share. */
export function toMpcError(error: unknown): MpcError {
  const serverErrorCode = error instanceof ServiceError ? error.status : null;
  const form = { serverErrorCode, closedReason: '' };
  if (serverErrorCode === null) {
    const errorMessage = 'The service does not answer';
    return { ...form, code: MpcErrorCode.DialSocketFailedCode, errorMessage };
  }
  if (serverErrorCode === 409) {
    const code = MpcErrorCode.MPCBadResultCode;
    return { ...form, code, errorMessage: JSON.stringify({ code }) };
  }
  const errorMessage = `status code is ${serverErrorCode}`;
  return { ...form, code: MpcErrorCode.DoHTTPFailedCode, errorMessage };
}

export class WrongPasswordError extends Error {
  constructor() {
    super('The recovery password is wrong');
  }
}

/** The backup can't be fetched, or holds another key share than the device. `message` is JSON, which callers parse. */
export class ShareError extends Error {
  constructor(code: number, errorMessage: string) {
    super(JSON.stringify({ code, errorMessage }));
  }
}
