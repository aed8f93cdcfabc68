import { ChainId } from 'kits/chains';

const FIRST: number[] = [ChainId.KESTREL, ChainId.LARKSPUR];

const getRank = ({ chainId }: { chainId: number }) => {
  const place = FIRST.indexOf(chainId);
  return place === -1 ? FIRST.length : place;
};

/** The order of networks: the home chain, its test network, and the others as they come. */
export const kestrelFirst = (a: { chainId: number }, b: { chainId: number }): number =>
  getRank(a) - getRank(b);
