/*
 * Shows the private key of the account whose address is in the route's params. `RevealScreen` does
 * the warnings, the reading and the copying; this component supplies the texts, the read function
 * and the look of the key.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { Text, View } from 'app/design-system';
import { Key } from 'app/design-system/icons/Key';
import appLabels from 'app/design-system/labels/appLabels';
import { readPrivateKey } from 'app/wallets/secrets/readSecrets';
import { useCallback } from 'react';
import { RevealScreen } from './RevealScreen';

export function PrivateKey() {
  const { address } = useRoute<RouteProp<MainParams, 'PrivateKey'>>().params;
  // Needs a stable identity, because `useSecret` reads again whenever it gets another function.
  const read = useCallback(() => readPrivateKey(address), [address]);
  return (
    <RevealScreen
      texts={appLabels.privateKey}
      eventName="Reveal Private Key"
      read={read}
      renderSecret={key => (
        <View gap="16" p="20">
          <Key size={48} weight="fill" color="icon-subdued" style={{ alignSelf: 'center' }} />
          <Text variant="body-m" textAlign="center" selectable>
            {key}
          </Text>
        </View>
      )}
    />
  );
}
