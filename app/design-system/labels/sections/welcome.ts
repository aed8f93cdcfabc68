export const welcome = {
  terms: 'By continuing, you agree to Kestrel’s {0} and consent to its {1}',
};
