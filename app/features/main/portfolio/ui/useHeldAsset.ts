import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';

type ToastContent = Parameters<typeof Toast.arise>[0];

/**
 * Closes the screen of something that the account has no more, and says so. What was last known of it is
 * drawn until the screen has gone.
 */
export function useHeldAsset<Asset extends object>(
  asset: Asset | undefined,
  toast: ToastContent,
): Asset | undefined {
  const navigation = useCompositedMainNavigation();
  const [last, setLast] = useState(asset);
  if (asset && asset !== last) setLast(asset);

  // A screen above this one, such as the transfer's, stays until its user leaves it.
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
