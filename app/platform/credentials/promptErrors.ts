// Error codes of the phone's prompt for biometrics or the passcode. In browsers, `confirmOwner` simulates this prompt
// and its codes. Don't match messages: they are in the phone's language.
export const PROMPT_CANCELLED = 'E_AUTH_CANCELED';
/** A lockout for 30 seconds. The code of a permanent lockout begins with this one. */
export const LOCKED_OUT = 'E_BIOMETRIC_LOCKOUT';

const readCode = (error: unknown): string =>
  error instanceof Error && 'code' in error ? String(error.code) : '';

/** Whether the user closed the system's prompt, which is not a failure. */
export const isPromptCancelled = (error: unknown): boolean => readCode(error) === PROMPT_CANCELLED;

/** Whether biometrics are locked after too many failed attempts. */
export const isLockedOut = (error: unknown): boolean => readCode(error).startsWith(LOCKED_OUT);
