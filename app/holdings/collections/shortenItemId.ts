import { truncateAddress } from 'app/chains/rules/formatAddress';

const LONGEST_ID = 12;

/** Some NFTs have IDs of 78 digits. */
export const shortenItemId = (id: string): string =>
  id.length > LONGEST_ID ? truncateAddress(id, 8, 4, '') : id;
