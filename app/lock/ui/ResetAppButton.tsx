/*
 * A button that starts the reset of the app and handles its failure itself.
 */
import { showGenericWarning } from 'app/core/toast/toasts';
import { Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { AuthService } from '../AuthService';
import { ERROR_MESSAGES } from '../errorMessages';

/** The way out for someone who can't open the wallet any more. */
export function ResetAppButton() {
  const reset = () =>
    AuthService.resetApp().catch((error: unknown) => {
      // A rejection with this message means that the user backed out, so nothing is shown. Any
      // other rejection gives the warning.
      const isCancelled = error instanceof Error && error.message === ERROR_MESSAGES.USER_CANCELLED;
      if (!isCancelled) showGenericWarning();
    });
  return (
    <Button variant="plain-monochrome" alignSelf="flex-end" mt="8" onPress={reset}>
      {appLabels.unlock.resetApp}
    </Button>
  );
}
