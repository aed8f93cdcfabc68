import { Text, type TextProps } from '../base/Text';
import { View, type ViewProps } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';
import DashedLine from './DashedLine';

type DividerProps = Omit<ViewProps, 'children'> & {
  text?: string;
  textProps?: TextProps;
  /** The colour of the lines beside a text. */
  lineColor?: ColorKey;
};

/** A dashed line, with a text in its middle when there is one. */
export default function Divider({
  text,
  textProps,
  lineColor = 'border-subdued',
  ...props
}: DividerProps) {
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
