import { View } from 'app/design-system';
import { LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { FadeIn } from 'react-native-reanimated';

/** Covers a page that has nothing to show yet. */
export const WebLoading = () => (
  <View
    position="absolute"
    top={0}
    right={0}
    bottom={0}
    left={0}
    alignItems="center"
    justifyContent="center"
    backgroundColor="background-default"
  >
    <LateIndicator size={32} entering={FadeIn} />
  </View>
);
