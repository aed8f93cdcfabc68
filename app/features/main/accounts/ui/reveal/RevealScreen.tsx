/*
 * Lays out a screen that reveals one secret, whichever kind it is. Control passes from
 * `RevealGate` to `Secret`, which reads the value as soon as it is mounted and then waits for a
 * press before rendering it. Callers decide what is read and how it looks through `read` and
 * `renderSecret`.
 */
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { Detective } from 'app/design-system/icons/Detective';
import { Eye } from 'app/design-system/icons/Eye';
import type appLabels from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import { type ReactNode, useState } from 'react';
import { RevealGate } from './RevealGate';
import { CopySecret, SecretCard, useSecret } from './SecretCard';

interface RevealScreenProps {
  texts: typeof appLabels.privateKey | typeof appLabels.recoveryPhrase;
  /** The analytics event for a reveal. */
  eventName: string;
  /** Resolves with `undefined` if the secret isn't on this device. */
  read: () => Promise<string | undefined>;
  /**
   * Called only with a secret that isn't empty, and only after the user has pressed the reveal
   * button.
   */
  renderSecret: (secret: string) => ReactNode;
  /** Shown above the secret. */
  status?: ReactNode;
  /**
   * Placed below the scrolling part, so it stays in view. Like `status`, it is inside the gate and
   * appears after the warnings.
   */
  footer?: ReactNode;
}

/** Shows a secret after the warnings of `RevealGate`. */
export function RevealScreen({ texts, status, footer, ...secret }: RevealScreenProps) {
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={texts.screenTitle} />
      <RevealGate texts={texts}>
        <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
          <FramedIcon>
            <Detective size={48} weight="fill" />
          </FramedIcon>
          <Text role="heading" variant="display-s">
            {texts.revealHeading}
          </Text>
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.revealStrings}
          </Text>
          {status}
          <Secret texts={texts} {...secret} />
        </ScrollView>
        {footer}
      </RevealGate>
    </ScreenBox>
  );
}

/**
 * Separate from `RevealScreen` so that `useSecret` runs behind the gate. Called one level higher,
 * it would read the secret while the warnings are still displayed.
 */
function Secret({ texts, eventName, read, renderSecret }: RevealScreenProps) {
  const reading = useSecret(read);
  // Starts as false on each mount, so opening the screen again covers the secret again.
  const [isShown, setShown] = useState(false);
  // Nothing is loaded here: `SecretCard` renders the button only once the secret is there, so a
  // press can show it immediately.
  const reveal = () => {
    trackClick(TrackingCategory.Settings, eventName);
    setShown(true);
  };
  return (
    <>
      <SecretCard reading={reading} notFound={texts.notFound}>
        {/* Not rendered until the button is pressed: a screen reader could read a secret that is only covered. */}
        {isShown && reading.secret ? (
          renderSecret(reading.secret)
        ) : (
          <Button
            variant="subtle"
            alignSelf="center"
            prefixIcon={<Eye size={20} weight="fill" />}
            onPress={reveal}
          >
            {texts.revealButton}
          </Button>
        )}
      </SecretCard>
      {reading.secret && <CopySecret secret={reading.secret} />}
    </>
  );
}
