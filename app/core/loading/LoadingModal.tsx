import { useAppSelector } from 'app/core/store/hooks';
import { ReanimatedView, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { Overlay } from 'app/design-system/overlay/Overlay';
import { ModalLayer } from 'app/design-system/sheet/ModalLayer';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import { FadeIn } from 'react-native-reanimated';
import { SETTLING } from './useAppLoading';

/** Covers the wallet while something is in progress that no touch may disturb. */
export function LoadingModal() {
  const loading = useAppSelector(state => state.app.appLoading);
  return loading === false ? null : <LoadingOverlay message={loading === true ? '' : loading} />;
}

/** Blocks all touches at once, but shows a progress indicator only if the wait is long. */
function LoadingOverlay({ message }: { message: string }) {
  const isSettling = message === SETTLING;
  const isLong = useLongWait(!isSettling);
  const isShown = isLong && !isSettling;
  return (
    <Overlay>
      <ModalLayer isEmpty={!isShown}>
        {/* Phones leave out a collapsable view that draws nothing, and touches would go through. */}
        <View flex={1} collapsable={false}>
          {isShown && <LoadingSign message={message} />}
        </View>
      </ModalLayer>
    </Overlay>
  );
}

function LoadingSign({ message }: { message: string }) {
  return (
    <ReanimatedView
      entering={FadeIn.duration(300)}
      flex={1}
      alignItems="center"
      justifyContent="center"
      backgroundColor="background-overlay"
    >
      <View
        alignItems="center"
        p="18"
        mx="46"
        backgroundColor="background-default"
        borderRadius="card"
      >
        <CircleIndicator size={25} />
        <View aria-live="polite">
          <Announced content={message} knownAs="live" />
          {message !== '' && (
            <Text variant="body-s" color="text-subdued" textAlign="center" mt="12">
              {message}
            </Text>
          )}
        </View>
      </View>
    </ReanimatedView>
  );
}
