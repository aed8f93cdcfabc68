/*
 * Collects chosen tokens in local state and writes them to the store when the screen goes away.
 * `store` does the writing; `leave` adds a reload of the fungible tokens and runs on
 * `beforeRemove`, while a plain unmount runs `store` alone.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { useLatestHandler } from 'app/design-system/base/hooks';
import {
  batchCustomTokens,
  setEditingAssetList,
  setIgnoreToken,
} from 'app/holdings/portfolioSlice';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useState } from 'react';
import { type TokenRow, toCustomToken } from './TokenRow';

/** Found tokens that the user has switched on. They are stored when the screen closes. */
export function useChosenTokens() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const account = useOwnerAddress();
  const reload = usePortfolioReload(['fungibles']);
  const [chosen, setChosen] = useState<TokenRow[]>([]);
  const forget = (sigId: string) => setChosen(rows => rows.filter(row => row.sigId !== sigId));
  // Switching on appends without looking for the same `sigId`, so a row should be switched off
  // before it is chosen again.
  const choose = (row: TokenRow, isOn: boolean) =>
    isOn ? setChosen(rows => [...rows, row]) : forget(row.sigId);

  const store = useLatestHandler(() => {
    dispatch(setEditingAssetList(false));
    // Rows without a known network or decimals are dropped here, and so they aren't unhidden below
    // either.
    const batch = chosen.flatMap(row => toCustomToken(row, account) ?? []);
    if (batch.length > 0) dispatch(batchCustomTokens({ account, batch }));
    for (const { sigId } of batch) dispatch(setIgnoreToken({ account, sigId }));
  });
  const leave = useLatestHandler(() => {
    store();
    void reload();
  });
  // Stores the tokens on unmount, too: when the wallet locks, there is no `beforeRemove` event.
  useEffect(() => store, [store]);
  useEffect(() => navigation.addListener('beforeRemove', leave), [navigation, leave]);
  return { chosen, choose, forget };
}
