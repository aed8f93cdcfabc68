/*
 * Hands out a ref for a web view and reloads that view when the owner's address changes.
 */
import type { WebViewHandle } from 'app/platform/webView/types';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useRef } from 'react';

/** Loads a page anew for each other account. */
export function useCurrentAccountWatcher() {
  const view = useRef<WebViewHandle>(null);
  const owner = useOwnerAddress();
  const shownFor = useRef(owner);
  useEffect(() => {
    // The first run and a change from an empty address don't reload.
    if (shownFor.current && shownFor.current !== owner) view.current?.reload();
    shownFor.current = owner;
  }, [owner]);
  return view;
}
