/*
 * Loads what a shop sells on the active networks and returns it with a loading flag. The effect
 * runs again when the loader, the networks or the attempt count changes, so `load` needs a stable
 * identity. Errors are logged and treated like an empty answer, which opens the alert instead of
 * changing the tokens.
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

/** What a shop sells on the active networks. When that is nothing, the user may try again. */
export function useShopAssets(load: LoadAssets, outOfService: { title: string; message: string }) {
  const navigation = useCompositedMainNavigation();
  const chains = useActiveChainConfigs();
  const [attempt, setAttempt] = useState(0);
  // A new run resets only `isLoading`. The tokens stay as they are until a non-empty answer
  // replaces them.
  const [supportedTokens, setTokens] = useState<DepositAsset[]>([]);
  // Starts as true, so the first render, before the effect has run, doesn't look like an empty
  // result.
  const [isLoading, setLoading] = useState(true);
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks anew.
  useEffect(() => {
    let isOvertaken = false;
    setLoading(true);
    void load(chains)
      .catch(error => {
        Log.error('getSupportedTokens - error', error);
        return [];
      })
      .then(assets => {
        // An overtaken run leaves the loading flag alone too, since the newer run is still waiting
        // for its answer.
        if (isOvertaken) return;
        setLoading(false);
        if (assets.length > 0) setTokens(assets);
        else offerRetry();
      });
    return () => {
      isOvertaken = true;
    };
  }, [load, chains, attempt, offerRetry]);
  return { isLoading, supportedTokens };
}
