import { showGenericWarning } from 'app/core/toast/toasts';
import { nextFrame } from 'app/design-system/time/waiting';
import {
  checkWalletWithBalances,
  type DiscoveredAddress,
  UNREAD_BALANCE,
} from 'app/wallets/secrets/discoverAddresses';
import { useCallback, useEffect, useState } from 'react';
import {
  type AddressSelection,
  ownsCoins,
  selectAddresses,
  toggleAddress,
  unselectAddresses,
} from '../../rules/addressSelection';

const ADDRESS_COUNT = 30;

/** The first addresses of a phrase, and which of them are chosen: at first those that own coins. */
export function useAddressDiscovery(seedPhrase: string) {
  const [found, setFound] = useState<DiscoveredAddress[]>([]);
  const [selection, setSelection] = useState<AddressSelection>(new Set());
  const [isLoading, setLoading] = useState(true);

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
      setSelection(new Set(addresses.filter(ownsCoins).map(({ address }) => address)));
      setLoading(false);
      // Without a word, money that could not be seen would look like none.
      const isComplete = addresses.every(({ balance }) => balance !== UNREAD_BALANCE);
      if (addresses.length === 0 || !isComplete) showGenericWarning();
    };
    void scan();
    return () => {
      isCurrent = false;
    };
  }, [seedPhrase]);

  return {
    found,
    selection,
    isLoading,
    toggle: useCallback(
      (address: string) => setSelection(last => toggleAddress(last, address)),
      [],
    ),
    select: (addresses: string[]) => setSelection(last => selectAddresses(last, addresses)),
    unselect: (addresses: string[]) => setSelection(last => unselectAddresses(last, addresses)),
  };
}
