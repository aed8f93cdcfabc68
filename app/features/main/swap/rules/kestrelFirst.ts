import { ChainId } from 'kits/chains';

const FIRST: number[] = [ChainId.KESTREL, ChainId.LARKSPUR];

const getRank = ({ chainId }: { chainId: number }) => {
  const place = FIRST.indexOf(chainId);
  return place === -1 ? FIRST.length : place;
};

/** Sorts Kestrel's chain first and its test network second. The others keep their order. */
export const kestrelFirst = (a: { chainId: number }, b: { chainId: number }): number =>
  getRank(a) - getRank(b);
