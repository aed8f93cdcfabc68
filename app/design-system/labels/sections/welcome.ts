/**
 * Supplies the texts for starting out; `{0}` and `{1}` in `terms` are the places for the two
 * document names.
 */
export const welcome = {
  title: 'Kestrel Wallet',
  description: 'Get started by creating a new wallet or importing one.',
  create: 'Create new wallet',
  addExisting: 'Add existing wallet',
  terms: 'By continuing, you agree to Kestrel’s {0} and consent to its {1}',
  termsOfService: 'Terms of Service',
  privacyPolicy: 'Privacy Policy',
};
