import { useAppSelector } from 'app/core/store/hooks';
import { SLOW_NETWORK_MS, useLongWait } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';
import { areAssetsListed } from '../findKnownAsset';
import { fetchDecimals } from '../tokens/fetchDecimals';

/** The response of a token's contract, which may have no decimals. */
export interface TokenAnswer {
  decimals?: number;
}

type TokenAnswers = ReadonlyMap<string, TokenAnswer>;

const RETRY_MS = 3000;
const NONE: TokenAnswers = new Map();

async function fetchToken(chainId: number, address: string): Promise<[string, TokenAnswer][]> {
  try {
    return [[address, { decimals: await fetchDecimals(chainId, address) }]];
  } catch {
    return [];
  }
}

/** The decimals that the tokens' contracts return, by address. Fetches again until all of them have responded. */
export function useTokenAnswers(chainId: number, addresses: readonly string[]): TokenAnswers {
  const [found, setFound] = useState({ chainId, answers: NONE });
  const asked = addresses.join(' ');
  useEffect(() => {
    if (!asked) return;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const fetchAll = async () => {
      const tokens = asked.split(' ');
      const told = await Promise.all(tokens.map(address => fetchToken(chainId, address)));
      if (!isWanted) return;
      const answers = new Map(told.flat());
      setFound({ chainId, answers });
      if (answers.size < tokens.length) timer = setTimeout(fetchAll, RETRY_MS);
    };
    void fetchAll();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [chainId, asked]);
  return found.chainId === chainId ? found.answers : NONE;
}

/**
 * Whether the contracts of all tokens have responded, and the account's lists of assets have loaded. After some seconds
 * it is `true` in any case, because a chain or server may not respond.
 */
export function useHaveAnswered(chainId: number, addresses: readonly string[]): boolean {
  const answers = useTokenAnswers(chainId, addresses);
  const areListed = useAppSelector(areAssetsListed);
  const haveAnswered = addresses.every(address => areListed && answers.has(address));
  return useLongWait(!haveAnswered, SLOW_NETWORK_MS) || haveAnswered;
}
