// The bundler uses this file instead of `@walletconnect/safe-json`, with which WalletConnect parses and writes its
// messages. That package takes hours to parse a very long number, which any dApp may send. It also changes long numbers
// inside strings.

const TEXT_OR_NUMBER = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g;
const LONGEST_NUMBER = 78;
const BIG_NUMBER = new RegExp(`^\\d{1,${LONGEST_NUMBER}}n$`);

const keepDigits = (token: string) =>
  token.length <= LONGEST_NUMBER && /^\d+$/.test(token) && !Number.isSafeInteger(Number(token))
    ? `"${token}n"`
    : token;

/** Integers that are too long for a `number` become a `bigint`. A text that isn't JSON is returned unchanged. */
export function safeJsonParse(text: string): unknown {
  try {
    // Throws if the text isn't valid JSON. On such a text, the regular expression below could take very long.
    JSON.parse(text);
    return JSON.parse(text.replace(TEXT_OR_NUMBER, keepDigits), (_, value) =>
      typeof value === 'string' && BIG_NUMBER.test(value) ? BigInt(value.slice(0, -1)) : value,
    );
  } catch {
    return text;
  }
}

export const safeJsonStringify = (value: unknown): string =>
  typeof value === 'string'
    ? value
    : JSON.stringify(value, (_, part) => (typeof part === 'bigint' ? `${part}n` : part)) || '';
