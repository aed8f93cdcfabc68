/*
 * Presents the owner's address as a QR code and as text, with buttons to copy and to share it. Two
 * forms of the one address run through the screen: the raw value from useOwnerAddress feeds the QR
 * code and the share sheet, while the checksummed form is what the user reads and copies. Copying
 * is also recorded as a deposit click.
 */
import { copyText } from 'app/core/toast/copyText';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScrollView, Text, View } from 'app/design-system';
import { QrCode } from 'app/design-system/code/QrCode';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { alert } from 'app/platform/alert';
import { share } from 'app/platform/share';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { toChecksumAddress } from 'kits/chains';

const label = appLabels.receiveScreen;

/** Shows only the account's address, for custom networks and testnets. */
export function ReceiveScreen() {
  const owner = useOwnerAddress();
  // Derived from `owner` on each render, so the two can't drift apart. The visible text and the
  // copied text both use this form, so that a pasted address matches the one on the screen.
  const address = toChecksumAddress(owner);
  const copy = async () => {
    trackClick(TrackingCategory.Deposit, 'Copy to Clipboard');
    await copyText(address, { content: appLabels.common.copiedToClipboard });
  };
  // A failed share ends in an alert titled with the error's own message instead of an unhandled
  // rejection.
  const send = () => share.sendText(owner).catch((error: Error) => alert({ title: error.message }));
  return (
    <>
      <ScrollView contentContainerStyle={{ alignItems: 'center', gap: 16, padding: 20 }}>
        <QrCode
          text={owner}
          label={appLabels.myQr.code}
          size={200}
          logo={<KestrelLogo size={48} />}
        />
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
      <Button mb="16" containerStyle={{ marginHorizontal: 20 }} onPress={send}>
        {label.shareBtn}
      </Button>
    </>
  );
}
