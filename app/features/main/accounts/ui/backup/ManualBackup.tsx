/*
 * Reads the recovery phrase of the wallet that was current when the screen opened, and shows it
 * together with a button to copy it. The phrase, once read, enables the continue button, which
 * passes it to the quiz as a route parameter. Until then, or if no phrase is found, the user can't
 * go on.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { readPhrase } from 'app/wallets/secrets/readSecrets';
import { SeedPhraseView } from 'app/wallets/ui/SeedPhraseView';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { useCallback, useState } from 'react';
import { RevealGate } from '../reveal/RevealGate';
import { CopySecret, SecretCard, useSecret } from '../reveal/SecretCard';

const label = appLabels.manualBackup;

/**
 * Shows the current account's phrase, to be written down. Call `AuthService.confirmOwner` before you open this screen:
 * it asks for no PIN itself.
 */
export const ManualBackup = () => (
  <ScreenBox px="0" edges={['bottom']}>
    <RevealGate texts={appLabels.recoveryPhrase} isPassed>
      <Phrase />
    </RevealGate>
  </ScreenBox>
);

function Phrase() {
  const navigation = useCompositedMainNavigation();
  // The current account may change while the user writes the phrase down, such as when they connect a site.
  const [walletId] = useState(useCurrentAccount()?.walletId ?? '');
  // The callback keeps its identity while `walletId` stays the same, and `walletId` never changes
  // after mount. A new function on each render would look to `useSecret` like a different secret
  // to read.
  const reading = useSecret(useCallback(() => readPhrase(walletId), [walletId]));
  // Unset until the read succeeds. The word grid, the copy button and the continue button all
  // depend on it, so none of them can act on a phrase that isn't there.
  const { secret: seedPhrase } = reading;
  return (
    <>
      <ScrollView contentContainerStyle={{ flexGrow: 1, gap: 16, padding: 20 }}>
        <Text role="heading" variant="display-l">
          {label.title}
        </Text>
        <Text variant="body-s" color="text-subdued">
          {label.description}
        </Text>
        <SecretCard reading={reading} notFound={appLabels.recoveryPhrase.notFound}>
          {seedPhrase && <SeedPhraseView seeds={seedPhrase.split(' ')} />}
        </SecretCard>
        {seedPhrase && <CopySecret secret={seedPhrase} eventName="Copy Manual Backup" />}
        <View flex={1} />
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.guideText}
        </Text>
      </ScrollView>
      <View px="20" py="16">
        <Button
          disabled={!seedPhrase}
          onPress={() => seedPhrase && navigation.navigate('ConfirmBackup', { seedPhrase })}
        >
          {label.continueButton}
        </Button>
      </View>
    </>
  );
}
