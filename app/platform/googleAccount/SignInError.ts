export class SignInCancelledError extends Error {
  constructor() {
    super('No account was chosen');
  }
}

/** A silent sign-in isn't possible: the user must choose an account first. */
export class SignInRequiredError extends Error {
  constructor() {
    super('Nobody is signed in');
  }
}
