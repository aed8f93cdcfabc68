import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { walletModule } from 'app/wallets/walletModule';
import { useCallback } from 'react';
import { RevealScreen } from './RevealScreen';

export function PrivateKey() {
  const { address } = useRoute<RouteProp<MainParams, 'PrivateKey'>>().params;
  const read = useCallback(
    async () => (await walletModule.getAccountByAddress(address))?.privateKey,
    [address],
  );
  return (
    <RevealScreen
      texts={appLabels.privateKey}
      eventName="Reveal Private Key"
      read={read}
      renderSecret={key => (
        <Text variant="body-m" p="20" selectable>
          {key}
        </Text>
      )}
    />
  );
}
