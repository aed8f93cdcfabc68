import { StyleSheet } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { Text, type TextProps } from '../base/Text';
import { View, type ViewProps } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';

type DashedLineProps = Omit<ViewProps, 'children'> & {
  color?: ColorKey;
  strokeWidth?: number;
  /** The lengths of dashes and gaps, alternating. */
  dashArray?: number[];
};

/** A horizontal dashed line as wide as its parent. */
export function DashedLine({
  color = 'white-5',
  strokeWidth = 1,
  dashArray = [4, 2],
  ...props
}: DashedLineProps) {
  const { colors } = useSorrel();
  return (
    <View height={strokeWidth} {...props}>
      {/* Positioned absolutely: otherwise browsers give it a width of its own, which could widen the parent. */}
      <Svg width="100%" height={strokeWidth} style={StyleSheet.absoluteFill}>
        <Line
          x1="0"
          x2="100%"
          y1={strokeWidth / 2}
          y2={strokeWidth / 2}
          stroke={colors[color]}
          strokeWidth={strokeWidth}
          strokeDasharray={dashArray}
        />
      </Svg>
    </View>
  );
}

type DividerProps = Omit<ViewProps, 'children'> & {
  text?: string;
  textProps?: TextProps;
  /** The colour of the lines beside a text. */
  lineColor?: ColorKey;
};

/** A dashed line, with an optional text in its middle. */
export function Divider({ text, textProps, lineColor = 'border-subdued', ...props }: DividerProps) {
  if (!text) return <DashedLine {...props} />;
  return (
    <View flexDirection="row" alignItems="center" justifyContent="center" {...props}>
      <DashedLine flex={1} color={lineColor} />
      <Text variant="label-s" color="text-subdued" mx="8" {...textProps}>
        {text}
      </Text>
      <DashedLine flex={1} color={lineColor} />
    </View>
  );
}
