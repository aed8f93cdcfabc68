/*
 * Draws a row for the account and a row for the network, each tied by a ref to its own sheet. A
 * press opens the sheet and reports to the tracking, and a choice leaves through the caller's
 * callback. Nothing chosen is stored here: the rows change only once the caller passes a new
 * `account` or `chain`.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { SelectNetworkBottomSheet } from 'app/chains/ui/SelectNetworkBottomSheet';
import { useActiveChainConfigs } from 'app/chains/ui/useChainConfigs';
import { SwitchApprovedAccountsModal } from 'app/connections/ui/SwitchApprovedAccountsModal';
import { Text, useBottomSheetModal, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import type { WalletAccount } from 'app/wallets/walletRecords';
import type { ReactNode } from 'react';
import { browserTracking } from '../../state/browserTracking';

const texts = appLabels.connectionManagement;

interface AccountNetworkSwitchProps {
  account: WalletAccount;
  chain: ChainConfig;
  /**
   * Gets the account picked in the sheet. The caller has to apply it and pass it back as
   * `account`, or the row goes on showing the old one.
   */
  onSelectAccount: (account: WalletAccount) => void;
  onSelectNetwork: (chain: ChainConfig) => void;
}

/** Shows an account and a network. Each opens a sheet to choose another one. */
export function AccountNetworkSwitch({
  account,
  chain,
  onSelectAccount,
  onSelectNetwork,
}: AccountNetworkSwitchProps) {
  const accounts = useBottomSheetModal();
  const networks = useBottomSheetModal();
  // With a single active network there is nothing to switch to, so the row is disabled. From two
  // on, it opens the sheet.
  const hasChoice = useActiveChainConfigs().length > 1;
  return (
    <>
      <SwitchRow
        title={texts.walletSection}
        onPress={() => {
          // The sheets are mounted next to the rows from the start, so the ref is set by the time
          // a user can press. Two events are sent: one for the page that opens and one for the
          // option that was pressed.
          accounts.current?.present();
          browserTracking.accessPageSwitchWallet();
          browserTracking.clickOptionOnConnectionManagement('wallet');
        }}
      >
        <MarbleAvatar name={account.address} size={32} />
        <View flex={1}>
          <NameResolverText
            address={account.address}
            fallbackName={account.nickname}
            variant="body-s-strong"
            numberOfLines={1}
          />
          <Text variant="body-s" color="text-subdued" numberOfLines={1}>
            {formatAddress(account.address, { boldDot: true })}
          </Text>
        </View>
      </SwitchRow>
      <SwitchRow
        title={texts.networkSection}
        disabled={!hasChoice}
        onPress={() => {
          // Reached only while `hasChoice` is true. A press on the disabled row opens nothing and
          // sends no event.
          networks.current?.present();
          browserTracking.accessPageSwitchNetwork();
          browserTracking.clickOptionOnConnectionManagement('network');
        }}
      >
        <ChainBadge chainConfig={chain} size={30} cdnType="plain" />
        <Text variant="body-s-strong" flex={1} numberOfLines={1}>
          {chain.displayName}
        </Text>
      </SwitchRow>
      <SwitchApprovedAccountsModal ref={accounts} selected={account} onSwitch={onSelectAccount} />
      <SelectNetworkBottomSheet
        ref={networks}
        headerButton="back"
        selectedChainConfig={chain}
        onSelect={onSelectNetwork}
      />
    </>
  );
}

interface SwitchRowProps {
  title: string;
  /**
   * Also hides the caret, so that the row no longer looks as if it led anywhere.
   */
  disabled?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The frame that both rows share: a label above a touchable box of fixed height. The children sit
 * side by side, and the one with `flex={1}` takes up the free width, which pushes the caret to the
 * right edge. Content without such a child would leave the caret right next to it.
 */
const SwitchRow = ({ title, disabled = false, onPress, children }: SwitchRowProps) => (
  <View mt="XL">
    <Text variant="label-m" color="text-subdued" textTransform="uppercase" mb="8">
      {title}
    </Text>
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      gap="12"
      height={52}
      px="12"
      borderRadius="12"
      backgroundColor="surface-secondary-default"
      hitSlop={0}
      disabled={disabled}
      onPress={onPress}
    >
      {children}
      {!disabled && <CaretRight size={16} color="icon-subdued" />}
    </StyledTouchableOpacity>
  </View>
);
