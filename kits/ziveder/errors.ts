import { ServiceError } from './askService';

/** What the wallet's screens tell failures by. */
export const MpcErrorCode = {
  /** Nobody answered. */
  DialSocketFailedCode: 1,
  /** The service refused: the message names the HTTP status. */
  DoHTTPFailedCode: 2,
  UnauthenticatedCode: 3,
  /** The service won't sign this; it has no such rules yet. */
  MPCInitializeProtocolFailedCode: 4,
  /** The device's half was replaced: the recovery password brings the new one. */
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

/** What listeners hear of a failed request for a half. */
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

/** The password doesn't open the backup. */
export class WrongPasswordError extends Error {
  constructor() {
    super('The recovery password is wrong');
  }
}

/** The device's half isn't the one that is backed up. Its message is JSON, which callers read. */
export class ShareError extends Error {
  constructor(code: number, errorMessage: string) {
    super(JSON.stringify({ code, errorMessage }));
  }
}
