import { View } from 'app/design-system';
import { LayoutAnimationConfig } from 'react-native-reanimated';
import { Field } from '../../state/dexSlice';
import { useCurrentQuoteAmounts, useRoutingDirections } from '../useQuotes';
import { DexCurrencyPanel } from './DexCurrencyPanel';
import { DexFormNotifier } from './DexFormNotifier';
import { ReverseButton } from './ReverseButton';

/** The sold token and the bought token, with their amounts. */
export function DexForm() {
  const amounts = useCurrentQuoteAmounts();
  const canTypeReceived = useRoutingDirections().includes('exactOut');
  return (
    <View>
      {/* What is there when the screen opens appears without an animation. */}
      <LayoutAnimationConfig skipEntering>
        <DexCurrencyPanel field={Field.TokenIn} value={amounts.tokenIn} />
        <View mt="2">
          <DexCurrencyPanel
            field={Field.TokenOut}
            value={amounts.tokenOut}
            editable={canTypeReceived}
          />
          <ReverseButton />
        </View>
        <DexFormNotifier />
      </LayoutAnimationConfig>
    </View>
  );
}
