/**
 * Supplies the consent sentence, whose two slots take document names.
 */
export const setupRecoveryPassword = { checkboxText: 'I agree to the {0} and {1}' };
