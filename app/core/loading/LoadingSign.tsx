/*
 * Draws a progress indicator on a card with the message below it, over a dimmed background that
 * fades in.
 */
import { ReanimatedView, Text, View } from 'app/design-system';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { FadeIn } from 'react-native-reanimated';

const entering = FadeIn.duration(300);

export function LoadingSign({ message }: { message: string }) {
  // The text element stays, with a minimum height, even when the message is empty. So a short text
  // that arrives later doesn't push the card upwards.
  return (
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
  );
}
