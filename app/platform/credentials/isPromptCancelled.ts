/** The code of what phones and the simulated sensor reject with. */
export const PROMPT_CANCELLED = 'E_AUTH_CANCELED';

/** Whether somebody closed the system's prompt, which is no failure. */
export const isPromptCancelled = (error: unknown): boolean =>
  error instanceof Error && 'code' in error && error.code === PROMPT_CANCELLED;
