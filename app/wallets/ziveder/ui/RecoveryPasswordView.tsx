/*
 * Displays a password that can be revealed and hidden again with a button. A single flag drives
 * the icon, its label, the text and the screen protection, so they change together. While hidden,
 * the text can't be selected and screen readers get a label instead of the dots. An empty password
 * shows no dots.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Eye } from 'app/design-system/icons/Eye';
import { EyeSlash } from 'app/design-system/icons/EyeSlash';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { usePrivateScreen } from 'app/platform/screenCapture/usePrivateScreen';
import { useState } from 'react';

/** Always ten dots, to hide the length of the password. */
const MASK = '•'.repeat(10);

type RecoveryPasswordViewProps = Omit<ViewProps, 'children'> & { password: string };

/** A password to read only, masked until the person wants to see it. */
export function RecoveryPasswordView({ password, ...props }: RecoveryPasswordViewProps) {
  // Local to this view, so the password is hidden again whenever the view is mounted anew.
  const [isShown, setShown] = useState(false);
  // Follows the flag, because the dots reveal nothing that needs a private screen.
  usePrivateScreen(isShown);
  // The icon shows the present state, while the label names what a press will do: an open eye goes
  // with "Hide password".
  const Icon = isShown ? Eye : EyeSlash;
  const label = isShown ? 'Hide password' : 'Show password';
  return (
    <View flexDirection="row" {...props}>
      <View
        flex={1}
        minHeight={44}
        flexDirection="row"
        alignItems="center"
        px="12"
        py="8"
        gap="8"
        borderRadius="12"
        backgroundColor="surface-secondary-default"
      >
        <StyledTouchableOpacity
          accessibilityLabel={label}
          group={label}
          // Otherwise the text would cover the button's touch area.
          zIndex={1}
          hitSlop={20}
          onPress={() => setShown(!isShown)}
        >
          <Icon size={20} color="icon-subdued" />
        </StyledTouchableOpacity>
        <Text
          variant="body-m"
          flex={1}
          selectable={isShown}
          aria-label={isShown ? undefined : 'Hidden password'}
        >
          {isShown ? password : password && MASK}
        </Text>
      </View>
    </View>
  );
}
