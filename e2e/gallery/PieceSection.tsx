/*
 * Shows small building blocks: touchables, loading placeholders, lines and a blur. The touchables
 * share one counter, whose value stands in their example's title, so a press on one of them can be
 * checked by reading the text. The other examples hold no state and differ just in their props.
 */
import { Text, View } from 'app/design-system';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { Cloud } from 'app/design-system/icons/Cloud';
import { DashedLine, Divider } from 'app/design-system/line/Divider';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { Shimmer, ShimmerContainer } from 'app/design-system/shimmer/Shimmer';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useState } from 'react';
import { Example } from './Example';

/**
 * The placeholders cover several ways to get a size: most are handed an initialLayout, one has
 * none and sits in a box 48 high, and one ShimmerContainer wraps loaded text instead. Keep one of
 * each when changing this list, since they put different demands on the component.
 */
export function PieceSection() {
  const [presses, setPresses] = useState(0);
  // Adds to the latest value rather than to the one this render saw. Two presses handled before
  // the next render take the counter from 0 to 2, where presses + 1 would give 1 both times.
  const count = () => setPresses(last => last + 1);
  // The two bouncing touchables come from one list of types. Its "as const" keeps the entries as
  // the literals 'native' and 'rngh'; as plain strings they would no longer fit a type prop that
  // accepts a fixed set. The same literal serves as key and as label.
  return (
    <>
      <Example title={`Touchables: fading, bouncing, within gestures. Presses: ${presses}`}>
        <View flexDirection="row" gap="S">
          <StyledTouchableOpacity
            p="M"
            borderRadius="12"
            backgroundColor="surface-default"
            onPress={count}
          >
            <Text>Fades</Text>
          </StyledTouchableOpacity>
          {(['native', 'rngh'] as const).map(type => (
            <BouncingPressable
              key={type}
              type={type}
              bounce={0.9}
              p="M"
              borderRadius="12"
              backgroundColor="surface-default"
              onPress={count}
            >
              <Text>{type}</Text>
            </BouncingPressable>
          ))}
        </View>
      </Example>
      <Example title="Loading">
        <View gap="S">
          <Shimmer initialLayout={{ width: 200, height: 16 }} />
          <View flexDirection="row" gap="S" alignItems="center">
            <Shimmer initialLayout={{ width: 36, height: 36 }} borderRadius="circle" />
            <Shimmer initialLayout={{ width: 32, height: 32 }}>
              <Cloud size={32} weight="fill" color="icon-subdued" />
            </Shimmer>
            <CircleIndicator />
            <CircleIndicator size={32} color="blue-5" />
          </View>
          <View height={48}>
            <Shimmer />
          </View>
          <ShimmerContainer initialLayout={{ width: 80, height: 16 }} />
          <ShimmerContainer>
            <Text>Loaded</Text>
          </ShimmerContainer>
        </View>
      </Example>
      <Example title="Lines">
        <View gap="L">
          <DashedLine />
          <DashedLine strokeWidth={2} dashArray={[8, 4]} color="blue-5" />
          <Divider />
          <Divider text="OR" />
        </View>
      </Example>
      <Example title="A blur over text">
        <View height={80} overflow="hidden" borderRadius="card">
          <Text variant="display-m" color="text-subdued">
            Kestrel Wallet Kestrel Wallet Kestrel Wallet
          </Text>
          <SafeBlurView
            blurType="extraDark"
            blurAmount={15}
            containerProps={{ style: { left: 100 } }}
          />
        </View>
      </Example>
    </>
  );
}
