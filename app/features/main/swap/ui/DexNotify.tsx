import { useAppSelector } from 'app/core/store/hooks';
import { ScrollView, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { XCircle } from 'app/design-system/icons/XCircle';
import { AnimatedChangeText } from 'app/design-system/motion/AnimatedChangeText';
import { DotLoader } from 'app/design-system/shimmer/DotLoader';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { FadeInUp, FadeOutUp } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type ProgressMessage, toProgressMessage } from '../rules/toProgressMessage';
import { Dex } from '../state/Dex';
import { selectCurrentQuote } from '../state/quotes';
import { useIsHandlingQuote } from './useQuotes';

const ENTERING = FadeInUp.duration(300);
const EXITING = FadeOutUp.duration(300);

/** The banner that follows a swap. What ended stays to be read for a while. */
export function DexNotify({ durationBeforeDismiss = 3800 }) {
  const { top } = useSafeAreaInsets();
  const message = useProgressMessage(durationBeforeDismiss);
  return (
    <View
      role="status"
      position="absolute"
      left={0}
      right={0}
      zIndex={2}
      px="20"
      style={[styles.place, { top: top + 8 }]}
    >
      {message && <Banner {...message} />}
    </View>
  );
}

const Banner = ({ outcome, title, description }: ProgressMessage) => (
  <ReanimatedView
    entering={ENTERING}
    exiting={EXITING}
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

function useProgressMessage(durationBeforeDismiss: number): ProgressMessage | undefined {
  const quoteId = useFollowedQuoteId();
  const [message, setMessage] = useState<ProgressMessage>();
  useEffect(() => {
    if (!quoteId) return;
    return Dex.subscribe(quoteId, event => setMessage(toProgressMessage(event)));
  }, [quoteId]);

  const isOver = message?.isLast || !quoteId;
  useEffect(() => {
    if (!message || !isOver) return;
    const timer = setTimeout(setMessage, durationBeforeDismiss, undefined);
    return () => clearTimeout(timer);
  }, [message, isOver, durationBeforeDismiss]);
  return message;
}

/** That of the form, and while one is being swapped that one, whatever becomes of the form. */
function useFollowedQuoteId(): string | undefined {
  const current = useAppSelector(state => selectCurrentQuote(state)?.quoteId);
  const isSwapping = useIsHandlingQuote();
  const [followed, setFollowed] = useState(current);
  if (!isSwapping && followed !== current) setFollowed(current);
  return followed;
}
