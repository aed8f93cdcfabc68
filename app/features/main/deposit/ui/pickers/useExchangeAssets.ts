/*
 * Loads an exchange's assets for the active networks, and again whenever the loader, the networks
 * or the attempt count changes. A failed request is logged and becomes an empty list, so failure
 * and an empty offer end in the same alert. Its retry button raises `attempt`, which runs the
 * effect anew.
 */
import { useActiveChainConfigs } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { useEffect, useState } from 'react';
import type { DepositAsset } from '../../rules/depositAssets';
import type { LoadAssets } from '../../state/loadAssets';

const label = appLabels.depositAssets;

/**
 * What an exchange offers on the active networks. `undefined` while it loads. If there is no offer, an alert lets the
 * user try again.
 */
export function useExchangeAssets(
  load: LoadAssets,
  outOfService: { title: string; message: string },
) {
  const navigation = useCompositedMainNavigation();
  const chains = useActiveChainConfigs();
  const [attempt, setAttempt] = useState(0);
  const [assets, setAssets] = useState<DepositAsset[]>();
  const offerRetry = useLatestHandler(() =>
    alert({
      ...outOfService,
      cancelable: true,
      buttons: [
        {
          text: label.later,
          style: 'cancel',
          onPress: () => navigation.popTo('Home', { screen: 'Portfolio' }),
        },
        { text: label.tryAgain, isPreferred: true, onPress: () => setAttempt(attempt + 1) },
      ],
    }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: `attempt` starts another request.
  useEffect(() => {
    // Belongs to this run alone. The cleanup sets it before the next run and on unmount, so a slow
    // earlier answer can't replace a newer one.
    let isOvertaken = false;
    // Returns to the loading state, so assets of the previous networks don't linger.
    setAssets(undefined);
    void load(chains)
      .catch(error => {
        Log.error('getSupportedTokens - error', error);
        return [];
      })
      .then(found => {
        if (isOvertaken) return;
        // An empty list is stored as well. It ends the loading state behind the alert.
        setAssets(found);
        if (found.length === 0) offerRetry();
      });
    return () => {
      isOvertaken = true;
    };
  }, [load, chains, attempt, offerRetry]);
  return assets;
}
