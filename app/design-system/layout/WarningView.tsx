/*
 * Draws a warning box with an icon, two texts and an optional element at the end. `onPress` isn't
 * taken out of the props, so it reaches the pressable through the spread.
 */
import type { ReactNode } from 'react';
import { Text } from '../base/Text';
import { StyledPressable, type StyledPressableProps, View } from '../base/View';
import { Warning } from '../icons/Warning';

type WarningViewProps = Omit<StyledPressableProps, 'children'> & {
  title: string;
  message: string;
  suffix?: ReactNode;
};

/** A warning. If the user can do something about it, `onPress` leads there. */
export function WarningView({ title, message, suffix, ...props }: WarningViewProps) {
  // Only a box that does something is announced as a button. The spread comes last, so callers can
  // replace the role, colours and spacing.
  return (
    <StyledPressable
      role={props.onPress ? 'button' : undefined}
      flexDirection="row"
      p="16"
      borderRadius="8"
      borderWidth={1}
      borderColor="border-warning"
      backgroundColor="surface-warning"
      {...props}
    >
      <Warning size={20} weight="fill" color="icon-warning" />
      <View flex={1} ml="8">
        <Text variant="body-s-strong">{title}</Text>
        <Text variant="body-s" color="text-subdued" mt="4">
          {message}
        </Text>
      </View>
      {suffix}
    </StyledPressable>
  );
}
