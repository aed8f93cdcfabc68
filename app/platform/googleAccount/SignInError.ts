/** Google's own code for a sign-in that the user has closed. */
export const SIGN_IN_CANCELLED = '12501';

export class SignInCancelledError extends Error {
  readonly code = SIGN_IN_CANCELLED;

  constructor() {
    super('No account was chosen');
  }
}

/** Nobody can be signed in without being asked. */
export class SignInRequiredError extends Error {
  constructor() {
    super('SIGN_IN_REQUIRED');
  }
}
