/** What is the beginning of half the world's addresses finds no single one. */
const LEAST_OF_ADDRESS = 9;

interface SoughtToken {
  address: string;
  name?: string;
  symbol?: string;
}

/** Whether a token is meant by a text without capitals. An address is found by its beginning. */
export function filterPattern(query: string, { address, name = '', symbol = '' }: SoughtToken) {
  if (query.length >= LEAST_OF_ADDRESS && address.toLowerCase().startsWith(query)) return true;
  return name.toLowerCase().includes(query) || symbol.toLowerCase().includes(query);
}
