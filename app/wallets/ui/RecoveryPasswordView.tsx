/*
 * Shows a given password in a field that can't be edited, with a button that masks and unmasks it.
 * The only state is whether the text is shown; the password itself stays with the caller.
 */
import { StyledTextInput, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Eye } from 'app/design-system/icons/Eye';
import { EyeSlash } from 'app/design-system/icons/EyeSlash';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useState } from 'react';

/**
 * The other props go to the outer view, so a caller can place the field but not change the input.
 */
type RecoveryPasswordViewProps = Omit<ViewProps, 'children'> & { password: string };

/** A password to read only, masked until the person wants to see it. */
export function RecoveryPasswordView({ password, ...props }: RecoveryPasswordViewProps) {
  // Starts masked on each mount, so a password that was revealed is hidden again when the view is
  // next opened.
  const [isShown, setShown] = useState(false);
  // The icon stands for the present state, while the button's accessibility label names what a
  // press will do.
  const Icon = isShown ? Eye : EyeSlash;
  return (
    <View flexDirection="row" {...props}>
      <View
        flex={1}
        height={44}
        flexDirection="row"
        alignItems="center"
        px="12"
        gap="8"
        borderRadius="12"
        backgroundColor="surface-secondary-default"
      >
        <StyledTouchableOpacity
          accessibilityLabel={isShown ? 'Hide password' : 'Show password'}
          hitSlop={20}
          onPress={() => setShown(!isShown)}
        >
          <Icon size={20} color="icon-subdued" />
        </StyledTouchableOpacity>
        <StyledTextInput
          flex={1}
          minWidth={0}
          color="text-default"
          accessibilityLabel="Recovery password"
          value={password}
          editable={false}
          secureTextEntry={!isShown}
        />
      </View>
    </View>
  );
}
