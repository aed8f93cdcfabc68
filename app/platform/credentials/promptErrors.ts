// The codes of what phones and the simulated sensor reject with. Their messages are in the phone's language.
export const PROMPT_CANCELLED = 'E_AUTH_CANCELED';
/** For half a minute. A longer one has more behind it. */
export const LOCKED_OUT = 'E_BIOMETRIC_LOCKOUT';

const readCode = (error: unknown): string =>
  error instanceof Error && 'code' in error ? String(error.code) : '';

/** Whether somebody closed the system's prompt, which is no failure. */
export const isPromptCancelled = (error: unknown): boolean => readCode(error) === PROMPT_CANCELLED;

/** Whether the system takes no more fingers or faces for a while. */
export const isLockedOut = (error: unknown): boolean => readCode(error).startsWith(LOCKED_OUT);
