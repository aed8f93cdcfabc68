import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScrollView, Text, View } from 'app/design-system';
import { QrCode } from 'app/design-system/code/QrCode';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { clipboard } from 'app/platform/clipboard';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { toChecksumAddress } from 'kits/chains';
import { useRef } from 'react';
import type { HostInstance } from 'react-native';
import { useQrPicture } from './receive/useQrPicture';

const label = appLabels.receiveScreen;

/** The address alone, for networks of the user's own and for tests. */
export function ReceiveScreen() {
  const owner = useOwnerAddress();
  const address = toChecksumAddress(owner);
  const code = useRef<HostInstance>(null);
  const { share } = useQrPicture(code);
  const copy = async () => {
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Deposit,
      'Copy to Clipboard',
    );
    await clipboard.setText(address);
    Toast.arise({ content: appLabels.common.copiedToClipboard, intent: 'success' });
  };
  return (
    <>
      <ScrollView contentContainerStyle={{ alignItems: 'center', gap: 16, padding: 20 }}>
        <View ref={code} collapsable={false}>
          <QrCode
            text={owner}
            label={appLabels.myQr.code}
            size={200}
            logo={<KestrelLogo size={48} />}
          />
        </View>
        <View
          alignSelf="stretch"
          p="12"
          gap="4"
          borderRadius="12"
          backgroundColor="surface-subdued"
        >
          <Text variant="body-s" color="text-subdued">
            {label.header}
          </Text>
          <Text variant="body-s">{address}</Text>
        </View>
        <Button variant="subtle" size="small" prefixIcon={<CopySimple size={16} />} onPress={copy}>
          {label.copyButton}
        </Button>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {formatString(label.warning, <Text variant="body-s-strong">{label.chain}</Text>)}
        </Text>
      </ScrollView>
      <Button mx="20" mb="16" containerStyle={{ marginHorizontal: 20 }} onPress={share}>
        {label.shareBtn}
      </Button>
    </>
  );
}
