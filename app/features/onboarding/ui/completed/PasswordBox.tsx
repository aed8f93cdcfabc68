/*
 * Shows a recovery password in a card, with one button that copies it and one that saves it as
 * text. Both buttons run through `attempt`, so a failure of either ends in a log entry and the
 * same generic warning. The success toasts come after the awaited platform call, so they can't
 * appear when it rejects.
 */
import { showGenericWarning } from 'app/core/toast/toasts';
import { Button, Text, View } from 'app/design-system';
import { Copy } from 'app/design-system/icons/Copy';
import { DownloadSimple } from 'app/design-system/icons/DownloadSimple';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import { share } from 'app/platform/share';
import { RecoveryPasswordView } from 'app/wallets/ziveder/ui/RecoveryPasswordView';

const texts = appLabels.setupCompleted.password;

/**
 * The time is in UTC. Colons and dots become hyphens, because some file systems refuse colons and
 * a dot could be taken for the start of an extension: `10:20:30.456Z` turns into `10-20-30-456Z`.
 */
const toFileName = (date: Date) => `recoveryPassword-${date.toISOString().replace(/[:.]/g, '-')}`;

/** Lets the user copy or save the recovery password of a new Ziveder wallet. */
export function PasswordBox({ password }: { password: string }) {
  const copy = async () => {
    await clipboard.setText(password, { isSecret: true });
    Toast.arise({ content: commonLabel.copiedToClipboard, intent: 'success' });
  };
  const save = async () => {
    const { title, message, done } = texts.share;
    // A falsy result ends quietly, with neither toast nor warning. Just a rejection reaches the
    // warning in `attempt`.
    const isSaved = await share.saveText({
      name: toFileName(new Date()),
      text: password,
      title,
      message,
    });
    if (isSaved) Toast.arise({ content: done, intent: 'success' });
  };
  // Returns a press handler and doesn't start `run` until the press. Both callers pass async
  // functions, so even an error thrown inside them arrives here as a rejection.
  const attempt = (run: () => Promise<void>) => () =>
    void run().catch(error => {
      Log.error('PasswordBox', error);
      showGenericWarning();
    });

  return (
    <View alignSelf="stretch" p="16" borderRadius="card" backgroundColor="surface-neutral">
      <Text variant="h5-strong" aria-hidden>
        🔮
      </Text>
      <Text variant="body-m-strong" mt="8">
        {texts.title}
      </Text>
      <Text variant="body-s" color="text-subdued" mt="4">
        {texts.description}
      </Text>
      <View flexDirection="row" gap="8" mt="16">
        <RecoveryPasswordView password={password} flex={1} />
        <Button
          $iconOnly
          variant="subtle"
          accessibilityLabel="Copy password"
          onPress={attempt(copy)}
        >
          <Copy size={20} />
        </Button>
        <Button
          $iconOnly
          variant="subtle"
          accessibilityLabel="Save password"
          onPress={attempt(save)}
        >
          <DownloadSimple size={20} />
        </Button>
      </View>
    </View>
  );
}
