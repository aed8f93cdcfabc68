import { ReanimatedView, Text, View } from 'app/design-system';
import { Overlay } from 'app/design-system/overlay/Overlay';
import { ModalLayer } from 'app/design-system/sheet/ModalLayer';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { FadeIn } from 'react-native-reanimated';

const entering = FadeIn.duration(300);

export function LoadingOverlay({ message }: { message: string }) {
  return (
    <Overlay>
      <ModalLayer>
        <ReanimatedView
          entering={entering}
          flex={1}
          alignItems="center"
          justifyContent="center"
          backgroundColor="background-overlay"
        >
          <View p="18" backgroundColor="background-default" borderRadius="card">
            <CircleIndicator size={25} />
          </View>
          <Text
            variant="body-s"
            color="text-subdued"
            textAlign="center"
            mt="12"
            mx="46"
            minHeight={20}
            aria-live="polite"
          >
            {message}
          </Text>
        </ReanimatedView>
      </ModalLayer>
    </Overlay>
  );
}
