import { useAppSelector } from 'app/core/store/hooks';
import { View } from 'app/design-system';
import { WindowLayer } from 'app/platform/windowLayer';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ToastItem } from './ToastItem';

const GAP_BELOW_INSET = 20;

type ToastContainerProps = {
  /** Shows only the toasts raised with `$custom`, and leaves all others to the root's container. */
  $custom?: boolean;
  /** Points from the parent's top edge. By default, the toasts start below the safe area. */
  topInset?: number;
};

/** Shows the toasts over its parent, the newest on top. */
export function ToastContainer({ $custom = false, topInset }: ToastContainerProps) {
  const insets = useSafeAreaInsets();
  const toasts = useAppSelector(state => state.toast.toasts);
  const shown = toasts.filter(toast => Boolean(toast.$custom) === $custom).reverse();
  if (shown.length === 0) return null;

  const list = (
    <View
      position="absolute"
      left={0}
      right={0}
      top={topInset ?? insets.top + GAP_BELOW_INSET}
      mx="36"
      // Without it, a screen's header would cover the toasts.
      zIndex={1}
      pointerEvents="box-none"
      testID="idContainerToast"
    >
      {shown.map(toast => (
        <ToastItem key={toast.id} toast={toast} />
      ))}
    </View>
  );
  return $custom ? list : <WindowLayer>{list}</WindowLayer>;
}
