import { type RouteProp, useRoute } from '@react-navigation/native';
import { ActiveNetworksBottomSheet } from 'app/chains/ui/ActiveNetworksBottomSheet';
import { useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { useAllSessions } from 'app/connections/ui/useSession';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useBottomSheetModal } from 'app/design-system';
import { Bell } from 'app/design-system/icons/Bell';
import { Code } from 'app/design-system/icons/Code';
import { FadersHorizontal } from 'app/design-system/icons/FadersHorizontal';
import { LinkSimple } from 'app/design-system/icons/LinkSimple';
import { Wallet } from 'app/design-system/icons/Wallet';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { useEffect } from 'react';
import { SettingsPage } from '../SettingsPage';
import { ActiveNetworks } from './ActiveNetworks';
import { AddressInfo } from './AddressInfo';
import { Shield } from './drawings';
import { PrivacyPolicy, SupportCenter, Terms } from './pageRows';
import { Version } from './Version';

const label = appLabels.addressSettings;

/** The main page of the settings, with links to all others. */
export function Settings() {
  const { params } = useRoute<RouteProp<MainParams, 'Settings'>>();
  const navigation = useCompositedMainNavigation();
  const account = useCurrentAccount();
  const isSingleChain = useIsSingleChainModeEnabled();
  const networks = useBottomSheetModal();

  const opensNetworks = Boolean(params?.autoSheetNetworks);
  useEffect(() => {
    if (opensNetworks) requestInteractions(() => networks.current?.present());
  }, [opensNetworks, networks]);

  return (
    <>
      <SettingsPage title={label.screenTitle} gap={24}>
        {account && (
          <AddressInfo
            address={account.address}
            name={account.nickname}
            onClickAddressInfo={() => {
              const { address, walletId } = account;
              navigation.navigate('EditAddress', { address, walletId });
            }}
          />
        )}
        {!isSingleChain && <ActiveNetworks onPress={() => networks.current?.present()} />}
        <OptionGroup>
          <ManageWallets onClickManageWallet={() => navigation.navigate('ManageWallet')} />
          <PreferencesOption onClickPreferences={() => navigation.navigate('Preferences')} />
          <Security />
        </OptionGroup>
        <OptionGroup>
          <SessionsOption />
          <NotificationOption />
        </OptionGroup>
        <DeveloperSettingsOption />
        <OptionGroup>
          <SupportCenter />
          <Terms />
          <PrivacyPolicy />
          <Version />
        </OptionGroup>
      </SettingsPage>
      {!isSingleChain && <ActiveNetworksBottomSheet ref={networks} />}
    </>
  );
}

const ManageWallets = ({ onClickManageWallet }: { onClickManageWallet: () => void }) => (
  <OptionItem
    icon={<Wallet />}
    label={label.manageWallets}
    caretRight
    onPress={onClickManageWallet}
  />
);

const PreferencesOption = ({ onClickPreferences }: { onClickPreferences: () => void }) => (
  <OptionItem
    icon={<FadersHorizontal />}
    label={label.preferences}
    caretRight
    onPress={onClickPreferences}
  />
);

function Security() {
  const navigation = useCompositedMainNavigation();
  return (
    <OptionItem
      icon={<Shield />}
      label={label.security}
      caretRight
      onPress={() => navigation.navigate('SecurityAndPrivacy')}
    />
  );
}

function SessionsOption() {
  const navigation = useCompositedMainNavigation();
  const count = useAllSessions().length;
  return (
    <OptionItem
      icon={<LinkSimple />}
      label={label.connectedApps}
      suffix={String(count)}
      caretRight={count > 0}
      disabled={count === 0}
      onPress={() => navigation.navigate('DAppSessions')}
    />
  );
}

function NotificationOption() {
  const navigation = useCompositedMainNavigation();
  return (
    <OptionItem
      icon={<Bell />}
      label={label.notification}
      caretRight
      onPress={() => navigation.navigate('NotificationPreferences')}
    />
  );
}

function DeveloperSettingsOption() {
  const navigation = useCompositedMainNavigation();
  return (
    <OptionItem
      icon={<Code />}
      label={label.devSettings}
      caretRight
      onPress={() => navigation.navigate('DeveloperSettings')}
    />
  );
}
