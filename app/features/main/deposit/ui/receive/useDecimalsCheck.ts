/*
 * Compares a token's listed decimals with what `requireDecimals` finds, and exposes the outcome as
 * a state for rendering. An effect asks, stores the answer together with its token, and asks again
 * 3 seconds after a failure that proves nothing. Callers must pass the same object on each render,
 * since a new one restarts the check.
 */
import { requireDecimals, WrongDecimalsError } from 'app/holdings/tokens/requireDecimals';
import { useEffect, useState } from 'react';

interface Token {
  chainId: number;
  address: string;
  decimals: number;
  isNative: boolean;
}

export type DecimalsCheck = 'asking' | 'silent' | 'wrong' | 'right';

const RETRY_MS = 3000;

/** Whether the token itself has these decimals. While its network is silent it is asked again and again. */
export function useDecimalsCheck(token: Token | undefined): DecimalsCheck {
  const [latest, setLatest] = useState<{ token: Token; check: DecimalsCheck }>();
  useEffect(() => {
    if (!token || token.isNative) return undefined;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const ask = async () => {
      const check = await requireDecimals(token).then(
        () => 'right' as const,
        error => (error instanceof WrongDecimalsError ? 'wrong' : 'silent'),
      );
      // The token may have changed, or the component may be gone, while the answer was under way.
      // Going on would start a timer that no cleanup clears.
      if (!isWanted) return;
      setLatest({ token, check });
      if (check === 'silent') timer = setTimeout(ask, RETRY_MS);
    };
    void ask();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [token]);
  if (!token || token.isNative) return 'right';
  // Compared by identity. Just after a change of tokens, `latest` still holds the verdict on the
  // previous one, which must not be shown for the new one.
  return latest?.token === token ? latest.check : 'asking';
}
