/*
 * Draws the address bar's reload button, whose icon makes one full turn at each press. The turn
 * has a fixed length and doesn't follow the page's loading.
 */
import { ReanimatedView } from 'app/design-system/base/View';
import { ArrowCounterClockwise } from 'app/design-system/icons/ArrowCounterClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { useSpin } from './useSpin';

const TURN_MS = 500;

export function Reloader({ onPress }: { onPress: () => void }) {
  const { style, turn } = useSpin(TURN_MS);
  return (
    <BouncingPressable
      bounce={0.88}
      containerProps={{
        accessibilityLabel: appLabels.browserBar.reload,
        height: 44,
        justifyContent: 'center',
        px: '16',
      }}
      onPress={() => {
        onPress();
        // Resets the angle to 0 before turning to -360, so a press during a turn starts it over.
        turn();
      }}
    >
      <ReanimatedView style={style}>
        <ArrowCounterClockwise size={16} color="icon-subdued" />
      </ReanimatedView>
    </BouncingPressable>
  );
}
