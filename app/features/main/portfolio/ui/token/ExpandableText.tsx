/*
 * Clamps a text to a few lines and adds a button to unfold it, but only if the text is longer than
 * that. The first render holds the clamped text and a hidden, unclamped copy, whose laid-out
 * height gives the number of lines. Storing that number removes the copy and decides whether the
 * button appears. From then on the button switches one flag, which lifts the line limit and
 * springs the container to its new height.
 */
import { Text, View } from 'app/design-system';
import { ReanimatedView, type ViewProps } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { SpringPreset } from 'app/design-system/motion/springs';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle, withSpring } from 'react-native-reanimated';

type ExpandableTextProps = Omit<ViewProps, 'children'> & {
  children: string;
  initialLines?: number;
  variant?: 'body-s' | 'body-m';
};

/** A text that shows its first lines, and the others on demand. */
export function ExpandableText({
  children,
  initialLines = 2,
  variant = 'body-s',
  ...props
}: ExpandableTextProps) {
  const { lineHeight } = useSorrel().textVariants[variant];
  const [totalRows, setTotalRows] = useState<number>();
  const [isExpanded, setExpanded] = useState(false);
  // A text of exactly `initialLines` lines counts as short, so it gets neither a button nor a
  // fixed height.
  const isLong = totalRows !== undefined && totalRows > initialLines;
  // With a line height of 20, 5 measured lines and 2 initial ones, the height goes from 40 to 100.
  // While it's undefined, the container takes its natural height.
  const height = isLong ? lineHeight * (isExpanded ? totalRows : initialLines) : undefined;
  const unfold = useAnimatedStyle(() =>
    height === undefined ? {} : { height: withSpring(height, SpringPreset.common) },
  );
  return (
    <View {...props}>
      <ReanimatedView overflow="hidden" style={unfold}>
        <Text variant={variant} numberOfLines={isExpanded ? undefined : initialLines}>
          {children}
        </Text>
        {totalRows === undefined && (
          // Measures the whole text, invisibly. It isn't in the flow, because phones would then report only the height
          // of its container.
          <Text
            variant={variant}
            aria-hidden
            style={styles.measured}
            onLayout={({ nativeEvent: { layout } }) =>
              setTotalRows(Math.round(layout.height / lineHeight))
            }
          >
            {children}
          </Text>
        )}
      </ReanimatedView>
      {isLong && (
        <StyledTouchableOpacity
          alignSelf="flex-start"
          mt="4"
          aria-expanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
        >
          <Text variant="body-s" color="text-highlight">
            {isExpanded ? appLabels.common.readLess : appLabels.common.readMore}
          </Text>
        </StyledTouchableOpacity>
      )}
    </View>
  );
}

/**
 * Both sides are pinned so that the copy wraps at the container's width, as the visible text does.
 */
const styles = StyleSheet.create({
  measured: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0 },
});
