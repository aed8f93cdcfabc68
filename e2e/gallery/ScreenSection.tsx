/*
 * Shows a ScreenBox with a decorative layer behind its content, and below it a line that tells
 * whether the app has the focus.
 */
import { BackwardLayer, ScreenBox, Text, View } from 'app/design-system';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { Example } from './Example';

/**
 * Starts 80 above the top edge, so 160 of its 240 fall below it.
 */
const glow = (
  <BackwardLayer
    position="absolute"
    alignSelf="center"
    top={-80}
    width={240}
    height={240}
    borderRadius="circle"
    backgroundColor="surface-highlight-subdued"
  />
);

/**
 * The null before glow shows that an absent layer may stand in the list.
 */
export function ScreenSection() {
  const isFocused = useAppFocus();
  return (
    <>
      <Example title="A screen with a layer behind its content">
        <View height={320} overflow="hidden" borderRadius="card">
          <ScreenBox edges={[]} backgroundColor="surface-default" backwardLayers={[null, glow]}>
            <Text variant="h4" mt="4xl" textAlign="center">
              Content
            </Text>
          </ScreenBox>
        </View>
      </Example>
      <Text>{isFocused ? 'In the foreground' : 'In the background'}</Text>
    </>
  );
}
