/** The user has closed the sign-in. */
export class SignInCancelledError extends Error {
  constructor() {
    super('No account was chosen');
  }
}

/** Nobody can be signed in without being asked. */
export class SignInRequiredError extends Error {
  constructor() {
    super('Nobody is signed in');
  }
}
