/*
 * Pins the button for the next step to the bottom of the swap screen, lifts it with the keyboard
 * and fades the form out behind it. NextStep looks for the first thing that stands in the way of a
 * swap, and mounts SwapButton only if it finds none. SwapButton then combines the state of quote,
 * fee, typing and running swap to decide whether a press counts, and dispatches swapCurrentQuote,
 * which reads the quote from the store itself.
 */
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Button, useSorrel } from 'app/design-system';
import { ReanimatedView, View } from 'app/design-system/base/View';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import appLabels from 'app/design-system/labels/appLabels';
import { opacify } from 'app/design-system/theme/SorrelTheme';
import { usePaymentTakesTaps } from 'app/transactions/review/useTakesTaps';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Field } from '../state/dexSlice';
import { selectNetworkFee } from '../state/networkFee';
import { swapCurrentQuote } from '../state/swapCurrentQuote';
import { openDexTokenList } from './tokens/openDexTokenList';
import {
  useDexIndependentField,
  useDexTypedAmount,
  useHasToken,
  useIsDebouncingAmountInput,
} from './useDexForm';
import {
  useAreQuotesBusy,
  useIsBalanceInsufficient,
  useIsHandlingQuote,
  useQuoted,
} from './useQuotes';

const label = appLabels.dex;
const SIDE = 20;
const BUTTON_HEIGHT = 56;
const LEAST_SPACE_BELOW = 32;
const CLICK_FOLLOWS_MS = 100;

/** The button for the next step, at the bottom of the screen: choose a token, or swap. */
export function DexHandler() {
  const { bottom } = useSafeAreaInsets();
  const [, rise] = useKeyboardAvoidingStyles({ bottomInset: bottom });
  const ground = useSorrel().colors['background-default'];
  // The button stays at least 32 above the edge: an inset of 34 gives 34, none gives 32. The shade
  // starts at the screen's edge. With an inset of 34 it is 56 + 34 + 32 = 122 high, so it reaches
  // 122 - 34 - 56 = 32 above the button and is opaque from its middle down.
  const spaceBelow = Math.max(bottom, LEAST_SPACE_BELOW);
  return (
    <ReanimatedView position="absolute" left={SIDE} right={SIDE} bottom={spaceBelow} style={rise}>
      <LinearGradient
        colors={[opacify(0, ground), ground]}
        locations={[0, 0.5]}
        style={[
          styles.shade,
          { bottom: -spaceBelow, height: BUTTON_HEIGHT + bottom + LEAST_SPACE_BELOW },
        ]}
      />
      <View borderRadius="button-rounded" backgroundColor="background-default">
        <NextStep />
      </View>
    </ReanimatedView>
  );
}

/**
 * The negative sides undo the button's margins, so the shade spans the whole width. Without
 * pointerEvents 'none' it would catch touches meant for the form behind it.
 */
const styles = StyleSheet.create({
  shade: { position: 'absolute', left: -SIDE, right: -SIDE, pointerEvents: 'none' },
});

/**
 * The order of the checks sets the priority: an insufficient balance hides both token choices, and
 * the token to sell is asked for before the one to receive. The hooks all run before the first
 * return, as React requires the same hooks on each render.
 */
function NextStep() {
  const hasTokenIn = useHasToken(Field.TokenIn);
  const hasTokenOut = useHasToken(Field.TokenOut);
  if (useIsBalanceInsufficient()) return <Button disabled>{label.insufficient}</Button>;
  if (!hasTokenIn) {
    return <Button onPress={() => openDexTokenList(Field.TokenIn)}>{label.selectSell}</Button>;
  }
  if (!hasTokenOut) {
    return <Button onPress={() => openDexTokenList(Field.TokenOut)}>{label.selectReceive}</Button>;
  }
  return <SwapButton />;
}

function SwapButton() {
  const dispatch = useAppDispatch();
  const isBusy = useAreQuotesBusy();
  // The selector gives the same result for each quote, so a refetched quote doesn't change this
  // value.
  const hasQuote = useQuoted(() => true);
  const isTyping = useIsDebouncingAmountInput();
  const isSwapping = useIsHandlingQuote();
  // The two handlers are spread onto the button. A press only outweighs isBusy: a running swap,
  // typing, or a missing quote or fee disables the button even under a finger.
  const { isPressed, ...press } = usePressed();
  // The fee is estimated after the quote arrives. Until then the button shows that it is loading
  // and can't be pressed, so nobody agrees to a fee that isn't known yet.
  const hasFee = useAppSelector(state => selectNetworkFee(state) !== undefined);
  // Identifies what the user is about to agree to: the field typed in and its amount. It changes
  // with either of them, but not when a quote is merely refetched. The hook below gets it only
  // while there is a quote and a fee and nobody is typing, otherwise a falsy value.
  const terms = `${useDexIndependentField()} ${useDexTypedAmount()}`;
  const takesTaps = usePaymentTakesTaps(hasQuote && hasFee && !isTyping && terms);
  return (
    <Button
      loading={isBusy || isSwapping || (hasQuote && !hasFee)}
      loadingType="children-contains"
      // Quotes are refetched every ten seconds. Disabling the button under a finger would cancel the press.
      disabled={
        (isBusy && !isPressed) || isSwapping || isTyping || !hasQuote || !hasFee || !takesTaps
      }
      {...press}
      onPress={() => dispatch(swapCurrentQuote())}
    >
      {isSwapping ? label.swapping : label.swapNow}
    </Button>
  );
}

/**
 * Whether the button is pressed. It still counts as pressed shortly after the release, because browsers send the click
 * only then.
 */
function usePressed() {
  const [isPressed, setPressed] = useState(false);
  return {
    isPressed,
    onPressIn: () => setPressed(true),
    // If the button were disabled right at the release, a refetch that is under way could swallow
    // the click that follows.
    onPressOut: () => setTimeout(() => setPressed(false), CLICK_FOLLOWS_MS),
  };
}
