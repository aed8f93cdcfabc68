/*
 * Shows the logo, name and host of a connected page above a list of permissions. The logo and the
 * name come from the metadata that the page has posted, with the session's as a fallback. The host
 * is taken from the session's origin alone, so posted metadata can't change it.
 */
import { readName } from 'app/connections/readName';
import { ClientLogo } from 'app/connections/ui/ClientLogo';
import { HostText } from 'app/connections/ui/HostText';
import { PermissionList } from 'app/connections/ui/PermissionList';
import { BottomSheet, Button, Text, useForwardBottomSheetModal, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { readHost, type Session } from 'kits/dapp';
import type { Ref } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';

const texts = appLabels.permissionsModal;

interface PermissionsModalProps {
  ref: Ref<BottomSheetModalHandle>;
  /**
   * Only its `metadata` is read. The two permissions listed are the same for every session.
   */
  session: Session;
  site?: WebMetadata;
}

/** Lists what a connected page may do. */
export function PermissionsModal({ ref, session: { metadata }, site }: PermissionsModalProps) {
  // Joins the caller's ref with a local one: the caller opens the sheet through `ref`, and the
  // button below closes it through `sheet`.
  const sheet = useForwardBottomSheetModal(ref);
  // The session's name is used only if the posted one is missing. If no name results, the heading
  // is left out.
  const name = readName(site?.name ?? metadata.name);
  return (
    <BottomSheet.Modal ref={sheet} accessibilityLabel={texts.title}>
      <BottomSheet.StyledView px="20">
        <View alignItems="center" mt="8">
          <ClientLogo
            uri={site?.logoUrl ?? metadata.icons[0]}
            borderRadius="circle"
            overflow="hidden"
            backgroundColor="surface-subdued"
          />
          {name && (
            <Text variant="h6" role="heading" textAlign="center" numberOfLines={2} mt="12">
              {name}
            </Text>
          )}
          <HostText variant="body-s" textAlign="center">
            {readHost(metadata.origin) || metadata.origin}
          </HostText>
        </View>
        <Text variant="label-m" color="text-subdued" textTransform="uppercase" mt="24" mb="8">
          {texts.title}
        </Text>
        <PermissionList
          permissions={[texts.viewBalance, texts.signTransaction]}
          backgroundColor="surface-secondary-default"
        />
        <Button mt="24" onPress={() => sheet.current?.dismiss()}>
          {texts.gotchaButton}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
