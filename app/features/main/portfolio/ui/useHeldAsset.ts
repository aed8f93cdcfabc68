import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';

type ToastContent = Parameters<typeof Toast.arise>[0];

/**
 * Closes the screen of an asset that the account no longer holds, and says so. Returns the asset's last record until
 * the screen has closed.
 */
export function useHeldAsset<Asset extends object>(
  asset: Asset | undefined,
  toast: ToastContent,
): Asset | undefined {
  const navigation = useCompositedMainNavigation();
  const [last, setLast] = useState(asset);
  if (asset && asset !== last) setLast(asset);

  // While another screen covers this one, such as a transfer, neither of them closes.
  const isLost = useIsFocused() && !asset;
  useEffect(() => {
    if (!isLost) return undefined;
    let isCurrent = true;
    requestInteractions(() => {
      if (!isCurrent) return;
      Toast.arise(toast);
      if (navigation.canGoBack()) navigation.goBack();
    }, 0);
    return () => {
      isCurrent = false;
    };
  }, [isLost, navigation, toast]);
  return asset ?? last;
}
