/**
 * Supplies the text for input that is too short; with 6 for `{0}` it reads "at least 6
 * characters".
 */
export const validate = { minCharactersLength: 'Minimum length at least {0} characters' };
