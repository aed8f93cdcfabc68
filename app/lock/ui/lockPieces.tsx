/*
 * Supplies parts for the lock screens: a backdrop, a way to reset the app and a warning box. They
 * hold no state, and callers place the button and the box through props. Only the reset acts
 * beyond the screen, through `AuthService`, and it handles its own failure, so a caller has
 * nothing to catch.
 */
import { showGenericWarning } from 'app/core/toast/toasts';
import { BackwardLayer, Button, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import type { ViewProps } from 'app/design-system/base/View';
import type { ButtonProps } from 'app/design-system/button/Button';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { Image } from 'react-native';
import { AuthService, ERROR_MESSAGES } from '../AuthService';

const PART = { width: 56, height: 96 };
const BODY = { width: 170, height: 150 };

/** Two soft lights across the top of the lock screen. */
export function BlurPlusBackground() {
  return (
    <BackwardLayer aria-hidden flex={1}>
      <Image
        source={require('app/assets/lock/blur-plus-part.png')}
        style={{ ...PART, position: 'absolute', left: 0, top: 190 }}
      />
      <Image
        source={require('app/assets/lock/blur-plus-body.png')}
        style={{ ...BODY, position: 'absolute', right: 0, top: 70 }}
      />
    </BackwardLayer>
  );
}

/** Deletes all wallets after a prompt, for users who can't unlock them any more. */
export function ResetAppButton(props: ButtonProps) {
  const reset = () =>
    AuthService.resetApp().catch((error: unknown) => {
      // Backing out of the prompt also rejects, and only the message tells it from a failure. It
      // stays silent, as the user knows about it.
      const isCancelled = error instanceof Error && error.message === ERROR_MESSAGES.USER_CANCELLED;
      if (!isCancelled) showGenericWarning();
    });
  // `onPress` follows the spread, so a caller can change the look of the button but not what it
  // does.
  return (
    <Button {...props} onPress={reset}>
      {appLabels.unlock.resetApp}
    </Button>
  );
}

type LockNoticeProps = Omit<ViewProps, 'children'> & { title: string; description: string };

/** A warning that says why unlocking fails, and what the user can do. */
export function LockNotice({ title, description, ...props }: LockNoticeProps) {
  // Here the spread follows the defaults, so a caller can override them. The announcement joins
  // both texts into one: "A" and "B" become "A. B".
  return (
    <View
      role="alert"
      flexDirection="row"
      gap="12"
      p="16"
      borderRadius="card"
      backgroundColor="surface-warning"
      {...props}
    >
      <Announced content={`${title}. ${description}`} />
      <Warning size={24} color="icon-warning" weight="fill" />
      <View flex={1} gap="4">
        <Text variant="body-s-strong">{title}</Text>
        <Text variant="body-s" color="text-subdued">
          {description}
        </Text>
      </View>
    </View>
  );
}
