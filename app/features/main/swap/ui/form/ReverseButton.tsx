/*
 * Draws a round button that turns its icon and then exchanges the two sides in the store. A press
 * starts the animation first and dispatches the reversal after a short wait, while a ref keeps
 * further presses out. The button works only when both sides have a token and quotes can be routed
 * in two directions.
 */
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Swap } from 'app/design-system/icons/Swap';
import appLabels from 'app/design-system/labels/appLabels';
import { createHitSlop } from 'app/design-system/touchable/TouchArea';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { dexActions, Field } from '../../state/dexSlice';
import { useDexField } from '../useDexForm';
import { useRoutingDirections } from '../useQuotes';

const SIZE = 36;
const TURN_MS = 800;
const REVERSE_AFTER_MS = 200;

/** Swaps the sold and the bought token. The button lies on the border between the two sides. */
export function ReverseButton() {
  const dispatch = useAppDispatch();
  const isBusy = useRef(false);
  const [turns, setTurns] = useState(1);
  // The angle grows with each press: 1 turn gives 450 degrees, 2 give 810. The difference is one
  // full circle, so the icon comes to rest at the same quarter turn as before.
  const turn = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(`${turns * 360 + 90}deg`, { duration: TURN_MS }) }],
  }));
  // Both hooks run while the array is built, before `every` can stop early, so their order is the
  // same on each render.
  const hasTokens = [useDexField(Field.TokenIn), useDexField(Field.TokenOut)].every(Boolean);
  const isEnabled = useRoutingDirections().length === 2 && hasTokens;
  const reverse = async () => {
    // A ref changes at once, unlike state, so a second press during the wait is dropped even
    // before a render.
    if (isBusy.current) return;
    isBusy.current = true;
    setTurns(turns + 1);
    await WaitForNextFrame(REVERSE_AFTER_MS);
    dispatch(dexActions.reverse());
    isBusy.current = false;
  };
  return (
    <View position="absolute" left={0} right={0} alignItems="center" style={styles.seam}>
      <View
        width={SIZE}
        height={SIZE}
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        borderWidth={2}
        borderColor="background-default"
        backgroundColor="black-8"
      >
        <Button
          variant="subtle"
          $iconOnly={{ size: SIZE - 4 }}
          hitSlop={createHitSlop(10)}
          accessibilityLabel={appLabels.dex.reverse}
          disabled={!isEnabled}
          onPress={reverse}
        >
          <ReanimatedView opacity={isEnabled ? 1 : 0.5} style={turn}>
            <Swap size={20} color={isEnabled ? 'icon-default' : 'icon-on-disable'} />
          </ReanimatedView>
        </Button>
      </View>
    </View>
  );
}

/**
 * Half of 36 is 18, so the button is centred on the upper edge of its parent. With `box-none`,
 * touches beside the button reach what lies under the strip.
 */
const styles = StyleSheet.create({
  seam: { top: -SIZE / 2, pointerEvents: 'box-none' },
});
