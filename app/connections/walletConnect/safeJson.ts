// In place of the package by which WalletConnect reads and writes its messages. That one takes hours for a long row
// of digits, which any dApp may send, and changes long numbers inside texts.

const TEXT_OR_NUMBER = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g;
const LONGEST_NUMBER = 78;
const BIG_NUMBER = new RegExp(`^\\d{1,${LONGEST_NUMBER}}n$`);

const keepDigits = (token: string) =>
  token.length <= LONGEST_NUMBER && /^\d+$/.test(token) && !Number.isSafeInteger(Number(token))
    ? `"${token}n"`
    : token;

/** Gives a text that is no JSON back as it is. */
export function safeJsonParse(text: string): unknown {
  try {
    // First, since the search for numbers is quick in sound JSON only.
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
