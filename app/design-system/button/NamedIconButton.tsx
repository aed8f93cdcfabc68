import type { ReactNode } from 'react';
import { Text, type TextProps } from '../base/Text';
import { View } from '../base/View';
import { Button, type ButtonProps } from './Button';

/** Extends the touch area over the name below the button, which takes no touches itself. */
const HIT_SLOP = { top: 10, left: 14, right: 14, bottom: 35 };

type NamedIconButtonProps = Pick<ButtonProps, 'variant' | 'disabled' | 'onPress'> & {
  name: string;
  textProps?: TextProps;
  /** The icon. */
  children: ReactNode;
};

/** A round button with its name below. */
export const NamedIconButton = ({ name, textProps, children, ...props }: NamedIconButtonProps) => (
  <View alignItems="center" gap="4" opacity={props.disabled ? 0.4 : 1}>
    <Button $iconOnly={{ size: 52 }} accessibilityLabel={name} hitSlop={HIT_SLOP} {...props}>
      {children}
    </Button>
    <View style={{ pointerEvents: 'none' }}>
      <Text variant="body-s" {...textProps} aria-hidden>
        {name}
      </Text>
    </View>
  </View>
);
