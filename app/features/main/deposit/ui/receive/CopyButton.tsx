/*
 * Copies a text on press and swaps the copy icon for a check mark during the next two seconds.
 * `isDone` drives the icon, the timer and the lock against further presses.
 */
import { copyText } from 'app/core/toast/copyText';
import { Button } from 'app/design-system';
import { Check } from 'app/design-system/icons/Check';
import { Copy } from 'app/design-system/icons/Copy';
import appLabels from 'app/design-system/labels/appLabels';
import { useEffect, useState } from 'react';

const DONE_FOR_MS = 2000;

/** Copies the text, and then shows a check mark for a moment. */
export function CopyButton({ text }: { text: string }) {
  const [isDone, setDone] = useState(false);
  useEffect(() => {
    if (!isDone) return;
    // The third argument is handed to `setDone`, so the timer calls `setDone(false)`. The cleanup
    // stops it on unmount.
    const timer = setTimeout(setDone, DONE_FOR_MS, false);
    return () => clearTimeout(timer);
  }, [isDone]);
  const copy = async () => {
    if (isDone) return;
    // The check mark appears only if `copyText` reports success.
    if (await copyText(text, { content: appLabels.myQr.copied })) setDone(true);
  };
  return (
    <Button
      variant="primary"
      $iconOnly={{ size: 36 }}
      accessibilityLabel="Copy address"
      onPress={copy}
    >
      {isDone ? (
        <Check size={16} color="icon-on-primary" />
      ) : (
        <Copy size={16} color="icon-on-primary" />
      )}
    </Button>
  );
}
