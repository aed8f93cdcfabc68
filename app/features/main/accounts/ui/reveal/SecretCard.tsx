/*
 * Loads a secret and displays the outcome. `useSecret` moves from waiting to done or failed,
 * `SecretCard` picks the content for that state, and `CopySecret` puts the value on the clipboard.
 * Done without a secret is a normal outcome with its own message, while a failure offers another
 * try.
 */
import { copyText } from 'app/core/toast/copyText';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, Text, View } from 'app/design-system';
import { Copy } from 'app/design-system/icons/Copy';
import appLabels from 'app/design-system/labels/appLabels';
import { LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { type ReactNode, useCallback, useEffect, useState } from 'react';

/**
 * `secret` exists in the 'done' case alone, so it can't be left over while waiting or after a
 * failure.
 */
type Reading = { state: 'waiting' | 'failed' } | { state: 'done'; secret?: string };

/** Reads a secret, and keeps it only in the component's state. */
export function useSecret(read: () => Promise<string | undefined>) {
  const [reading, setReading] = useState<Reading>({ state: 'waiting' });
  // Returns its own cleanup, which is why it can be passed to `useEffect` directly.
  const start = useCallback(() => {
    let isWanted = true;
    // Drops a result that arrives after the cleanup. Otherwise a slow read for an earlier `read`
    // could overwrite the secret of the current one.
    const settle = (result: Reading) => isWanted && setReading(result);
    // Removes the previous secret or error from the state before the new read begins.
    setReading({ state: 'waiting' });
    read().then(
      secret => settle({ state: 'done', secret }),
      error => {
        // Logs just the name of the error, because its message might contain parts of what was
        // read.
        Log.error('useSecret', error instanceof Error ? error.name : undefined);
        settle({ state: 'failed' });
      },
    );
    return () => {
      isWanted = false;
    };
  }, [read]);
  useEffect(start, [start]);
  const secret = reading.state === 'done' ? reading.secret : undefined;
  // `void` drops the cleanup that `start` returns, so a press handler gets nothing back.
  return { state: reading.state, secret, readAgain: () => void start() };
}

interface SecretCardProps {
  reading: ReturnType<typeof useSecret>;
  /** Shown if the secret isn't on this device. */
  notFound: string;
  /** Rendered once the secret has been read. */
  children: ReactNode;
}

/** Frames a secret, or explains why there is none. */
export function SecretCard({ reading, notFound, children }: SecretCardProps) {
  // The minimum height of 216 applies in all states, which limits how much the layout jumps when
  // the secret replaces the indicator.
  return (
    <View
      alignSelf="stretch"
      minHeight={216}
      justifyContent="center"
      borderWidth={1}
      borderColor="border-subdued"
      borderRadius="20"
    >
      {reading.secret ? (
        children
      ) : (
        <View alignItems="center" gap="16" p="20">
          {reading.state === 'waiting' && <LateIndicator size={24} />}
          {reading.state === 'done' && <Refusal>{notFound}</Refusal>}
          {reading.state === 'failed' && (
            <>
              <Refusal>{appLabels.reveal.failed.message}</Refusal>
              <Button variant="secondary" size="small" onPress={reading.readAgain}>
                {appLabels.failure.tryAgain}
              </Button>
            </>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The alert role lets a screen reader announce the text when it appears.
 */
const Refusal = ({ children }: { children: string }) => (
  <Text role="alert" color="text-critical" textAlign="center">
    {children}
  </Text>
);

interface CopySecretProps {
  secret: string;
  /** The analytics event for a copy. */
  eventName?: string;
}

export function CopySecret({ secret, eventName = 'Copy to Clipboard' }: CopySecretProps) {
  const copy = async () => {
    // The event carries a name and never the secret.
    trackClick(TrackingCategory.CopyAddress, eventName);
    const toast = { content: appLabels.common.copiedToClipboard };
    // `isSecret` tells `copyText` that this isn't ordinary text such as an address.
    await copyText(secret, toast, { isSecret: true });
  };
  return (
    <Button
      variant="subtle"
      size="small"
      alignSelf="center"
      prefixIcon={<Copy size={16} />}
      onPress={copy}
    >
      {appLabels.reveal.copy}
    </Button>
  );
}
