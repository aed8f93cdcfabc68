import { useAppSelector } from 'app/core/store/hooks';
import { ScrollView, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { XCircle } from 'app/design-system/icons/XCircle';
import { AnimatedChangeText } from 'app/design-system/motion/AnimatedChangeText';
import { DotLoader } from 'app/design-system/shimmer/DotLoader';
import { StyleSheet } from 'react-native';
import { FadeInUp, FadeOutUp } from 'react-native-reanimated';
import type { ProgressMessage } from '../rules/toProgressMessage';

const ENTERING = FadeInUp.duration(300);
const EXITING = FadeOutUp.duration(300);

/** The banner that follows a swap. It leaves the header free: a slow chain takes minutes. */
export function DexNotify({ top }: { top: number }) {
  const message = useAppSelector(({ dex }) => dex.progress);
  return (
    <View
      role="status"
      position="absolute"
      left={0}
      right={0}
      zIndex={2}
      px="20"
      style={[styles.place, { top }]}
    >
      {message && <Banner {...message} />}
    </View>
  );
}

const Banner = ({ outcome, title, description, isLast }: ProgressMessage) => (
  <ReanimatedView
    entering={ENTERING}
    // Before the end it goes only with its screen, over which a browser would draw it once more.
    exiting={isLast ? EXITING : undefined}
    flexDirection="row"
    alignItems="center"
    gap="12"
    p="16"
    minHeight={60}
    maxHeight={320}
    borderRadius="16"
    backgroundColor="surface-neutral-subdued"
  >
    {outcome === 'success' && <CheckCircle weight="fill" color="icon-success" size={32} />}
    {outcome === 'failure' && <XCircle weight="fill" color="icon-critical" size={32} />}
    {!outcome && <DotLoader size={6} />}
    <View flex={1}>
      <AnimatedChangeText variant="body-m-strong" numberOfLines={1}>
        {title}
      </AnimatedChangeText>
      {description && (
        <ScrollView>
          <AnimatedChangeText variant="body-s" color="text-subdued">
            {description}
          </AnimatedChangeText>
        </ScrollView>
      )}
    </View>
  </ReanimatedView>
);

const styles = StyleSheet.create({
  place: { pointerEvents: 'box-none' },
});
