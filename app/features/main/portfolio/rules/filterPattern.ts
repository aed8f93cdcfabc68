/** A shorter beginning of an address would match too many tokens. */
const LEAST_OF_ADDRESS = 9;

interface SoughtToken {
  address: string;
  name?: string;
  symbol?: string;
}

/** Whether a token matches a query, which must be in lower case. An address matches by its beginning. */
export function filterPattern(query: string, { address, name = '', symbol = '' }: SoughtToken) {
  if (query.length >= LEAST_OF_ADDRESS && address.toLowerCase().startsWith(query)) return true;
  return name.toLowerCase().includes(query) || symbol.toLowerCase().includes(query);
}
