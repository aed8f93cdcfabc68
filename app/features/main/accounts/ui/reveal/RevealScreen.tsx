import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { Copy } from 'app/design-system/icons/Copy';
import { Detective } from 'app/design-system/icons/Detective';
import { Eye } from 'app/design-system/icons/Eye';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { clipboard } from 'app/platform/clipboard';
import { type ReactNode, useEffect, useState } from 'react';
import { RevealGate } from './RevealGate';

interface RevealScreenProps {
  texts: typeof appLabels.privateKey | typeof appLabels.recoveryPhrase;
  /** Names the event that counts a reveal. */
  eventName: string;
  /** Reads the secret, once the gate is passed. Gives nothing when the device hasn't got it. */
  read: () => Promise<string | undefined>;
  renderSecret: (secret: string) => ReactNode;
  /** What else there is to do with the secret. */
  children?: ReactNode;
}

/** Shows a secret behind the gate. It is in memory as long as this screen is there, and nowhere else. */
export function RevealScreen({ texts, children, ...secret }: RevealScreenProps) {
  const [isPassed, setPassed] = useState(false);
  if (!isPassed) return <RevealGate texts={texts} onPassed={() => setPassed(true)} />;
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={texts.screenTitle} />
      <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
        <View
          width={72}
          height={72}
          alignItems="center"
          justifyContent="center"
          borderRadius="20"
          backgroundColor="surface-subdued"
        >
          <Detective size={48} weight="fill" />
        </View>
        <Text variant="display-s">{texts.revealHeading}</Text>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {texts.revealStrings}
        </Text>
        <Secret texts={texts} {...secret} />
      </ScrollView>
      {children}
    </ScreenBox>
  );
}

type Reading = { secret?: string; isDone: boolean };

function Secret({ texts, eventName, read, renderSecret }: Omit<RevealScreenProps, 'children'>) {
  const [{ secret, isDone }, setReading] = useState<Reading>({ isDone: false });
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    let isHere = true;
    const settle = (found?: string) => isHere && setReading({ secret: found, isDone: true });
    read().then(settle, error => {
      Log.error('reveal', error instanceof Error ? error.name : undefined);
      settle();
    });
    return () => {
      isHere = false;
    };
  }, [read]);

  if (!isDone) return <CircleIndicator size={24} />;
  if (!secret) {
    return (
      <Text role="alert" color="text-critical" textAlign="center">
        {texts.notFound}
      </Text>
    );
  }
  const reveal = () => {
    trackingManager.sendEvent(TrackingActionType.Click, TrackingCategory.Settings, eventName);
    setShown(true);
  };
  return (
    <>
      <View
        alignSelf="stretch"
        minHeight={216}
        justifyContent="center"
        borderWidth={1}
        borderColor="border-subdued"
        borderRadius="20"
      >
        {/* Nothing of it is drawn before it is asked for. */}
        {isShown ? (
          renderSecret(secret)
        ) : (
          <Button
            variant="subtle"
            mx="20"
            prefixIcon={<Eye size={20} weight="fill" />}
            onPress={reveal}
          >
            {texts.revealButton}
          </Button>
        )}
      </View>
      <CopySecret secret={secret} />
    </>
  );
}

export function CopySecret({ secret }: { secret: string }) {
  const copy = async () => {
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.CopyAddress,
      'Copy to Clipboard',
    );
    await clipboard.setText(secret);
    Toast.arise({ content: appLabels.common.copiedToClipboard, intent: 'success' });
  };
  return (
    <Button variant="subtle" size="small" prefixIcon={<Copy size={16} />} onPress={copy}>
      {appLabels.reveal.copy}
    </Button>
  );
}
