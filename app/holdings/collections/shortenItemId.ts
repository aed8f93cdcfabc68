import { truncateAddress } from 'app/chains/rules/formatAddress';

const LONGEST_ID = 12;

/** Shortens the ID of an NFT: some IDs have 78 digits. */
export const shortenItemId = (id: string): string =>
  id.length > LONGEST_ID ? truncateAddress(id, 8, 4, '') : id;
