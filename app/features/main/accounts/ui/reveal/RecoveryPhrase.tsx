/*
 * Shows the recovery phrase of the wallet in the route's params, together with the state of its
 * cloud backup. The phrase and the backup are loaded independently of each other, and both are
 * handed to `RevealScreen`.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import appLabels from 'app/design-system/labels/appLabels';
import { readPhrase } from 'app/wallets/secrets/readSecrets';
import { SeedPhraseView } from 'app/wallets/ui/SeedPhraseView';
import { useCallback } from 'react';
import { BackupButton, BackupChip, useCloudBackup } from './BackupStatus';
import { RevealScreen } from './RevealScreen';

export function RecoveryPhrase() {
  const { walletId } = useRoute<RouteProp<MainParams, 'RecoveryPhrase'>>().params;
  // Memoized because a change in `backup` renders this component again, and a new function would
  // make `useSecret` start over.
  const read = useCallback(() => readPhrase(walletId), [walletId]);
  const backup = useCloudBackup(walletId);
  return (
    <RevealScreen
      texts={appLabels.recoveryPhrase}
      eventName="Reveal Seed Phrase"
      read={read}
      renderSecret={phrase => <SeedPhraseView seeds={phrase.split(' ')} />}
      status={backup.isBackedUp !== undefined && <BackupChip isBackedUp={backup.isBackedUp} />}
      footer={<BackupButton {...backup} />}
    />
  );
}
