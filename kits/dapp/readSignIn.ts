const SIGN_IN = new RegExp(
  [
    '^(?:[^\\s:/]+://)?(?<domain>\\S+) wants you to sign in with your Ethereum account:',
    '(?<address>0x[\\da-fA-F]{40})',
    '(?:\\n(?<statement>[^\\n]+))?',
    '',
    'URI: (?<uri>\\S+)',
    'Version: (?<version>\\d+)',
    'Chain ID: (?<chainId>\\d+)',
    'Nonce: (?<nonce>[a-zA-Z\\d]{8,})',
    'Issued At: (?<issuedAt>\\S+)',
  ].join('\\n') +
    '(?:\\nExpiration Time: (?<expirationTime>\\S+))?' +
    '(?:\\nNot Before: (?<notBefore>\\S+))?' +
    '(?:\\nRequest ID: (?<requestId>\\S*))?' +
    // Takes all the remaining text. A repeated group, which would match line by line, fails on long lists.
    '(?:\\nResources:(?<resources>(?:\\n- [^]*)?))?$',
);

/** The fields of a sign-in message (EIP-4361), in their order. `undefined` for any other text. */
export function readSignIn(text: string): [field: string, value: string][] | undefined {
  const groups = SIGN_IN.exec(text)?.groups;
  if (!groups) return undefined;
  return Object.entries(groups).flatMap(([field, value]): [string, string][] =>
    value === undefined ? [] : [[field, value.replaceAll('\n- ', '\n').trim()]],
  );
}
