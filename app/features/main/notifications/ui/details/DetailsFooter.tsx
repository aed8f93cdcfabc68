import { Button } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import type { LayoutChangeEvent } from 'react-native';
import { FadeIn, type SharedValue, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { NotificationDetails } from '../../state/notificationsApi';

/** How much of a text lies above and below what is in sight. */
export interface ReadingPlace {
  above: number;
  below: number;
}

const ENTERING = FadeIn.delay(500).duration(500);
const SLIDE = { duration: 300 };
const NEAR_START = 20;
const NEAR_END = 40;

interface DetailsFooterProps {
  buttons: NotificationDetails['primaryBtn'][];
  place: SharedValue<ReadingPlace>;
  height: number;
  onLayout: (event: LayoutChangeEvent) => void;
  onPress: (url: string) => void;
}

/** What can be done about the news. It gives way to who is in the middle of reading. */
export function DetailsFooter({ buttons, place, height, onLayout, onPress }: DetailsFooterProps) {
  const slide = useAnimatedStyle(() => {
    const { above, below } = place.value;
    const isShown = above <= NEAR_START || below <= NEAR_END;
    return {
      opacity: withTiming(isShown ? 1 : 0, SLIDE),
      transform: [{ translateY: withTiming(isShown ? 0 : height, SLIDE) }],
    };
  });
  return (
    <ReanimatedView
      entering={ENTERING}
      position="absolute"
      left={20}
      right={20}
      bottom={0}
      onLayout={onLayout}
    >
      <ReanimatedView py="16" gap="12" backgroundColor="background-default" style={slide}>
        {buttons.map(
          button =>
            button && (
              <Button key={button.label} onPress={() => onPress(button.callbackUrl)}>
                {button.label}
              </Button>
            ),
        )}
      </ReanimatedView>
    </ReanimatedView>
  );
}
