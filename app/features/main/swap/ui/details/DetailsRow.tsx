/*
 * Lays out one row of a quote's details, with the label on the left and its value on the right.
 */
import { Text, View } from 'app/design-system';
import { DashedLine } from 'app/design-system/line/Divider';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';

interface DetailsRowProps {
  label: string;
  /** Called when the label is pressed, to explain it. */
  onExplain?: () => void;
  children: ReactNode;
}

export const DetailsRow = ({ label, onExplain, children }: DetailsRowProps) => (
  <View
    height={42}
    px="16"
    gap="12"
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    backgroundColor="surface-default"
  >
    {onExplain ? (
      <StyledTouchableOpacity flexShrink={1} onPress={onExplain}>
        <Label text={label} />
        <DashedLine mt="2" />
      </StyledTouchableOpacity>
    ) : (
      <Label text={label} />
    )}
    <View flexDirection="row" alignItems="center" gap="8">
      {children}
    </View>
  </View>
);

/**
 * May shrink to one shortened line, so that a long label doesn't push the value out of the row.
 * The touchable around it has to shrink as well, or the text would keep its full width.
 */
const Label = ({ text }: { text: string }) => (
  <Text variant="body-s" color="text-subdued" numberOfLines={1} flexShrink={1}>
    {text}
  </Text>
);
