import { ZeroAddress } from 'ethers';
import type { Chain } from '../chains/Chain.ts';
import { listTokens, type TokenDescription } from './manager/listTokens.ts';
import type { World } from './World.ts';

/** The exchanges' names for the chains and their native coins. The wallet calls KELX "KESTREL". */
const NETWORKS: Readonly<Record<number, { network: string; coin: string } | undefined>> = {
  2020: { network: 'KEL', coin: 'KELX' },
  1: { network: 'ETH', coin: 'ETH' },
};

export interface ExchangeOffer {
  readonly coin: string;
  readonly network: string;
  readonly chain: Chain;
  readonly token: TokenDescription;
  /** Empty for the native coin. */
  readonly contract: string;
}

/** Everything that exchanges sell, under their own names: all verified coins and tokens with a price. */
export const listExchangeOffers = ({ chains }: World): ExchangeOffer[] =>
  chains.flatMap(chain => {
    const names = NETWORKS[chain.plan.id];
    if (!names) return [];
    return listTokens(chain)
      .filter(token => !token.isUnverified && token.usdPrice)
      .map(token => {
        const isCoin = token.address === ZeroAddress;
        return {
          coin: isCoin ? names.coin : token.symbol,
          network: names.network,
          chain,
          token,
          contract: isCoin ? '' : token.address,
        };
      });
  });
