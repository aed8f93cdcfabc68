/**
 * Supplies the PIN prompt shown to unlock the app. A wrong PIN and repeated biometric failures
 * have separate texts, since only the latter needs a wait.
 */
export const unlock = {
  title: 'Enter PIN code',
  description: 'Enter PIN code to verify your identity',
  error: "PIN code don't match. Try again",
  unlockButton: 'Unlock',
  resetApp: 'Reset App',
  tooManyAttemptsError: {
    title: 'Biometrics failed multiple times.',
    description:
      'Please retry in a few minutes. If the problem persists, try visiting Settings to change the biometric settings.',
  },
};
