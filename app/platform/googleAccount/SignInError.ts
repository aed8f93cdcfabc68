export class SignInCancelledError extends Error {
  constructor() {
    super('No account was chosen');
  }
}

/** A silent sign-in isn't possible: the user must choose an account first. */
export class SignInRequiredError extends Error {
  constructor() {
    super('No Google account is signed in');
  }
}
