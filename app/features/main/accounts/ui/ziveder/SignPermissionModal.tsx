/*
 * Shows who asks for a signature, with which account and for what, and reports the consent: it
 * signs nothing itself but calls `onSign`. The parent opens the sheet through `ref`, and both
 * buttons close it from inside. The service and the permissions are displayed as the caller gives
 * them, while the nickname is looked up here from the address.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { PermissionList } from 'app/connections/ui/PermissionList';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Button, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { UserSquare } from 'app/design-system/icons/UserSquare';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { useAccount } from 'app/wallets/ui/useWallets';
import type { ReactNode, Ref } from 'react';

const texts = appLabels.signMessageModal;

interface SignPermissionModalProps {
  ref: Ref<BottomSheetModalHandle>;
  /** The account whose key signs. */
  address: string;
  /** The service that requests the signature. */
  service: { name: string; host: string };
  /** What the signature allows. */
  permissions: string[];
  /**
   * Called on a press of the sign button, after the sheet was told to close. Its result is
   * ignored, so the callback has to handle its own errors.
   */
  onSign: () => void;
}

/** Asks the user to sign a permission for a first-party service. */
export function SignPermissionModal({
  ref,
  address,
  service,
  permissions,
  onSign,
}: SignPermissionModalProps) {
  // Gives this component a handle of its own while the parent keeps using `ref`, so that both
  // sides can control one sheet.
  const sheet = useForwardBottomSheetModal(ref);
  // Undefined if no account is found for the address; the row then shows just the avatar and the
  // formatted address.
  const nickname = useAccount(address)?.nickname;
  const close = () => sheet.current?.dismiss();
  // Closes before it calls `onSign`, so that the sheet is not left over whatever the callback
  // shows, such as the loading overlay during a deletion. Cancelling runs `close` alone and sends
  // no tracking event from here.
  const sign = () => {
    trackClick(TrackingCategory.Sign, 'Sign Permission');
    close();
    onSign();
  };
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView px="20" gap="16">
        <View alignItems="center">
          <FramedIcon mt="16">
            <UserSquare size={40} weight="fill" />
          </FramedIcon>
          <BottomSheet.Title mb="8">{service.name}</BottomSheet.Title>
          <View px="12" py="4" borderRadius="circle" backgroundColor="surface-subdued">
            <Text variant="body-s" color="text-subdued">
              {service.host}
            </Text>
          </View>
        </View>
        <Section title={commonLabel.wallet}>
          <View
            flexDirection="row"
            alignItems="center"
            gap="12"
            p="12"
            borderRadius="12"
            backgroundColor="surface-secondary-default"
          >
            <MarbleAvatar name={address} size={24} />
            <Text variant="body-s-strong" numberOfLines={1} flex={1}>
              {nickname}
            </Text>
            <Text variant="body-s" color="text-subdued">
              {formatAddress(address)}
            </Text>
          </View>
        </Section>
        <Section title={appLabels.signPermission.permission}>
          <PermissionList permissions={permissions} backgroundColor="surface-secondary-default" />
        </Section>
        <View flexDirection="row" gap="12" mt="8">
          <Button flex={1} variant="subtle" onPress={close}>
            {texts.buttonCancel}
          </Button>
          <Button flex={1} onPress={sign}>
            {texts.buttonSign}
          </Button>
        </View>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View gap="8">
    <Text variant="label-m" color="text-subdued" textTransform="uppercase">
      {title}
    </Text>
    {children}
  </View>
);
