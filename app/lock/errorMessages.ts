/**
 * Error texts for lock changes; `LocalAuth` throws `AUTH_FAILED` without a PIN.
 */
export const ERROR_MESSAGES = {
  AUTH_FAILED: 'Authentication failed',
  USER_CANCELLED: 'User cancelled',
} as const;
