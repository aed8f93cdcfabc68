/**
 * Supplies the texts offering biometric login, with a PIN as alternative.
 */
export const setupSecurity = {
  biometric: {
    title: 'Biometric authentication',
    description: 'Use Face ID or fingerprint for fast and secure access.',
    enable: 'Enable biometric login',
    usePin: 'Use PIN code instead',
  },
};
