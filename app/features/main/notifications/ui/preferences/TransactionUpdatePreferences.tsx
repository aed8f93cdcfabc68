/*
 * Renders one switch for transaction messages as a whole and, once at least one account is on, a
 * further switch per account, grouped by wallet. The state comes from `usePreferences` and no copy
 * is kept here, so a switch shows what the query last returned. Both kinds of switch go through
 * `change`, which stores the preference and, when turning on, also enables the addresses for this
 * device. While either request runs, `isBusy` marks all the switches as busy.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { device } from 'app/platform/device';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useAllWallets } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { canSign } from 'kits/wallet/WalletType';
import { useUpdateAddressStatusMutation } from '../../state/devicesApi';
import { SwitchRow } from './SwitchRow';
import { usePreferences } from './usePreferences';

const label = appLabels.transactionUpdatePreferences;

/** Lets the user choose the accounts for whose transactions the device gets messages. */
export function TransactionUpdatePreferences() {
  // Accounts of wallets whose type can't sign get no switch, and they aren't part of the query
  // either.
  const wallets = useAllWallets().filter(({ type }) => canSign(type));
  const accounts = wallets.flatMap(wallet => wallet.accounts);
  const { preferences, isSending, update, retry } = usePreferences(accounts);
  const [enable, { isLoading: isEnabling }] = useUpdateAddressStatusMutation();
  const isBusy = isSending || isEnabling;
  // The addresses that are on. Before the preferences have loaded, `new Set(undefined)` gives an
  // empty set, so no account rows appear.
  const enabled = new Set(
    preferences?.balance_notifications
      .filter(it => it.receive_balances_change)
      .map(({ address }) => address),
  );
  const known = preferences?.balance_notifications ?? [];
  // `entries` takes the place of the list that `update` builds by default, because `update`
  // spreads its argument last. The two requests start together, and neither waits for the other.
  const change = (addresses: string[], isOn: boolean, entries: typeof known) => {
    // The server may have disabled an address for this device. Then the preference alone isn't enough.
    if (isOn) void enable({ id: device.getUniqueId(), addresses, status: 'enabled' });
    const { receive_news, receive_special_offers } = preferences ?? {};
    void update({ receive_news, receive_special_offers, balance_notifications: entries });
  };
  // Once the query returns all entries as off, `enabled` is empty and the account rows disappear.
  const changeAll = (isOn: boolean) =>
    change(
      accounts.map(({ address }) => address),
      isOn,
      known.map(entry => ({ ...entry, receive_balances_change: isOn })),
    );
  // The old entry is dropped before the new one is added, so that an address occurs only once.
  // With A on and B off, turning B on gives A on, B on. An address without an entry is simply
  // appended.
  const changeOne = (address: string, isOn: boolean) =>
    change([address], isOn, [
      ...known.filter(entry => entry.address !== address),
      { address, receive_balances_change: isOn },
    ]);
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <ScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
        <SwitchRow
          label={label.receiveUpdates}
          name={label.receiveUpdates}
          isOn={preferences && enabled.size > 0}
          isBusy={isBusy}
          onChange={changeAll}
          onRetry={retry}
        />
        {enabled.size > 0 &&
          wallets.map(wallet => (
            <View key={wallet.id} gap="8">
              <Text variant="body-s-strong" textTransform="uppercase" numberOfLines={1}>
                {wallet.nickname}
              </Text>
              <OptionGroup>
                {wallet.accounts.map(account => (
                  <TransactionUpdatesItem
                    key={account.address}
                    account={account}
                    isOn={enabled.has(account.address)}
                    isBusy={isBusy}
                    onChange={isOn => changeOne(account.address, isOn)}
                  />
                ))}
              </OptionGroup>
            </View>
          ))}
      </ScrollView>
    </ScreenBox>
  );
}

interface TransactionUpdatesItemProps {
  account: WalletAccount;
  isOn: boolean;
  isBusy: boolean;
  onChange: (isOn: boolean) => void;
}

/**
 * `isOn`, `isBusy` and `onChange` pass through in `control` unchanged. `name` is the shortened
 * address as plain text, because `label` is an element here and not a string.
 */
const TransactionUpdatesItem = ({
  account: { address, nickname },
  ...control
}: TransactionUpdatesItemProps) => (
  <SwitchRow
    icon={<MarbleAvatar name={address} size={24} />}
    label={
      <View>
        <NameResolverText address={address} fallbackName={nickname} />
        <Text variant="body-s" color="text-subdued">
          {formatAddress(address)}
        </Text>
      </View>
    }
    name={formatAddress(address)}
    {...control}
  />
);
