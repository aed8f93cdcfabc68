import { nextFrame } from 'app/design-system/time/waiting';
import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import {
  checkWalletWithBalances,
  type DiscoveredAddress,
} from 'app/wallets/secrets/discoverAddresses';
import { useCallback, useEffect, useState } from 'react';
import {
  ADDRESS_COUNT,
  type AddressSelection,
  isUnread,
  ownsCoins,
  selectAddresses,
  toggleAddress,
  unselectAddresses,
} from '../../rules/addressSelection';

/** Loads the first addresses of a phrase with their balances, and selects those that own coins. */
export function useAddressDiscovery(seedPhrase: string) {
  const [found, setFound] = useState<DiscoveredAddress[]>([]);
  const [selection, setSelection] = useState<AddressSelection>(new Set());
  const [isLoading, setLoading] = useState(true);
  const [attempt, setAttempt] = useState(1);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `attempt` starts another scan, and `found` must not.
  useEffect(() => {
    let isCurrent = true;
    const scan = async () => {
      setLoading(true);
      await nextFrame();
      const addresses = await checkWalletWithBalances(seedPhrase, ADDRESS_COUNT).catch(error => {
        Log.error('DiscoverAddresses', 'init', error);
        return [];
      });
      if (!isCurrent) return;
      setFound(addresses);
      const seen = new Set(found.filter(ownsCoins).map(({ address }) => address));
      const funded = addresses
        .filter(item => ownsCoins(item) && !seen.has(item.address))
        .map(({ address }) => address);
      // A retry selects only addresses whose coins weren't known before. The others keep the user's choice.
      setSelection(last => selectAddresses(last, funded));
      setLoading(false);
    };
    void scan();
    return () => {
      isCurrent = false;
    };
  }, [seedPhrase, attempt]);

  const isIncomplete = found.length > 0 ? found.some(isUnread) : !isLoading || attempt > 1;
  useEffect(() => {
    if (isIncomplete && !isLoading) return whenBackOnline(() => setAttempt(last => last + 1));
  }, [isIncomplete, isLoading]);

  return {
    found,
    selection,
    isLoading,
    /** Whether some balances are still unknown. Doesn't change while a retry is running. */
    isIncomplete,
    tryAgain: () => {
      if (!isLoading) setAttempt(last => last + 1);
    },
    toggle: useCallback(
      (address: string) => setSelection(last => toggleAddress(last, address)),
      [],
    ),
    select: (addresses: string[]) => setSelection(last => selectAddresses(last, addresses)),
    unselect: (addresses: string[]) => setSelection(last => unselectAddresses(last, addresses)),
  };
}
