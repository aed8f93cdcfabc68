import { useAppSelector } from 'app/core/store/hooks';
import { useEffect, useState } from 'react';
import { areAssetsListed } from '../findKnownAsset';
import { askTokens } from '../tokens/askTokens';

type TokenAnswers = Awaited<ReturnType<typeof askTokens>>;

const RETRY_MS = 3000;
const NONE: TokenAnswers = new Map();

/** What these tokens say of themselves, by their addresses. Those that nothing is known of are asked again. */
export function useTokenAnswers(chainId: number, addresses: readonly string[]): TokenAnswers {
  const [found, setFound] = useState({ chainId, answers: NONE });
  const asked = addresses.join(' ');
  useEffect(() => {
    if (!asked) return;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const ask = async () => {
      const tokens = asked.split(' ');
      // While the chain is silent, what is known of some of them stays.
      const answers = await askTokens(chainId, tokens).catch(() => undefined);
      if (!isWanted) return;
      if (answers) setFound({ chainId, answers });
      if (!answers || answers.size < tokens.length) timer = setTimeout(ask, RETRY_MS);
    };
    void ask();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [chainId, asked]);
  return found.chainId === chainId ? found.answers : NONE;
}

/**
 * Whether all of them have answered, if only that they have no decimals, and the account's own lists are there, which
 * name those that it has.
 */
export function useHaveAnswered(chainId: number, addresses: readonly string[]): boolean {
  const answers = useTokenAnswers(chainId, addresses);
  const areListed = useAppSelector(areAssetsListed);
  return addresses.every(address => areListed && answers.has(address));
}
