/*
 * Shows the wallets as sections of accounts, and swaps the whole list for the editor while the
 * user edits. Each section ends in a row that adds an account in the way that suits the wallet's
 * type, and the list ends with buttons to import or create a wallet. The import button opens a
 * sheet that is mounted beside the list and driven through a ref. Scrolling feeds a shared value
 * that the header receives, so the header can follow the list without a React render for each
 * scroll event.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { ScreenBox, Text, useBottomSheetModal, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { DownloadSimple } from 'app/design-system/icons/DownloadSimple';
import { Plus } from 'app/design-system/icons/Plus';
import { Wallet } from 'app/design-system/icons/Wallet';
import appLabels from 'app/design-system/labels/appLabels';
import { SettingLayout } from 'app/design-system/layout/SettingLayout';
import { Divider } from 'app/design-system/line/Divider';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { WalletWithAccounts } from 'app/wallets/state/selectWallets';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { useAllWallets, useOwnerAddress } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import { useState } from 'react';
import { SectionList } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { EditWallet } from './edit/EditWallet';
import { ImportWalletSheet } from './ImportWalletSheet';
import { useAddAddress } from './useAddAddress';

const label = appLabels.manageWallet;

/** All wallets with their accounts, and buttons to add more. */
export function ManageWallet() {
  // Kept in component state, not in the navigation, so the editor isn't a route of its own. The
  // two views replace each other: after `onDone`, `WalletList` mounts afresh and its scroll
  // position starts at the top again.
  const [isEditing, setEditing] = useState(false);
  return isEditing ? (
    <EditWallet onDone={() => setEditing(false)} />
  ) : (
    <WalletList
      onEdit={() => {
        setEditing(true);
        trackClick(TrackingCategory.Wallet, 'Edit Wallet');
      }}
    />
  );
}

/**
 * Takes its wallets from the store hook on each render, so accounts added or renamed on other
 * screens show up here without any refresh call.
 */
function WalletList({ onEdit }: { onEdit: () => void }) {
  const navigation = useCompositedMainNavigation();
  const current = useOwnerAddress();
  const importSheet = useBottomSheetModal();
  // Written by `onScroll` and read by the header. As a shared value it changes without rendering
  // this component again.
  const offset = useSharedValue(0);
  // `SectionList` wants the rows under `data`. The wallet is kept next to them because the section
  // header needs its nickname and the footer needs its type and id.
  const sections = useAllWallets().map(wallet => ({ wallet, data: wallet.accounts }));
  return (
    <ScreenBox px="0" edges={[]}>
      <HeaderBar
        title={label.title}
        translateValue={offset}
        isManageWallet
        onManangeWallet={onEdit}
      />
      <SectionList
        sections={sections}
        keyExtractor={({ walletId, address }) => `${walletId}-${address}`}
        stickySectionHeadersEnabled={false}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          // Rounded down to whole points, so an offset of 12.7 is passed on as 12.
          offset.value = Math.floor(nativeEvent.contentOffset.y);
        }}
        renderSectionHeader={({ section: { wallet } }) => (
          <Text
            role="heading"
            variant="label-m"
            color="text-subdued"
            textTransform="uppercase"
            numberOfLines={1}
            px="20"
            mt="24"
            mb="8"
          >
            {wallet.nickname}
          </Text>
        )}
        renderItem={({ item: { address, walletId } }) => (
          <StyledTouchableOpacity
            hitSlop={0}
            aria-current={address === current}
            onPress={() => {
              // The address alone wouldn't tell which wallet is meant if two wallets hold the same
              // one, so the wallet's id goes along. The row keys join both values for the same
              // reason.
              navigation.navigate('EditAddress', { address, walletId });
              trackClick(TrackingCategory.Wallet, 'Address Item');
            }}
          >
            <AccountInfo
              address={address}
              selected={address === current}
              suffixComponent={<CaretRight size={20} color="icon-subdued" />}
            />
          </StyledTouchableOpacity>
        )}
        renderSectionFooter={({ section: { wallet } }) => <AddRow wallet={wallet} />}
        ListFooterComponent={
          <View px="20" mt="24">
            <Divider text="OR" mb="24" />
            <SettingLayout
              lastIndex={1}
              leftView={<DownloadSimple size={24} />}
              title={label.importWallet}
              onPress={() => {
                // The ref is empty until the sheet has mounted, in which case the press opens
                // nothing.
                importSheet.current?.present();
                trackClick(TrackingCategory.Wallet, 'Import Wallet');
              }}
            />
            <SettingLayout
              index={1}
              lastIndex={1}
              leftView={<Wallet size={24} />}
              title={label.createWallet}
              rightView={
                <View px="8" py="2" borderRadius="8" backgroundColor="surface-neutral">
                  <Text variant="label-s">{label.advanced}</Text>
                </View>
              }
              onPress={() => {
                // `type: 'add'` is passed for a user who already has the app set up; the e-mail
                // login in the import sheet is given the same value.
                navigation.navigate('Register', { type: 'add' });
                trackClick(TrackingCategory.Wallet, 'Create Wallet');
              }}
            />
          </View>
        }
        contentContainerStyle={{ paddingBottom: SafeInset.bottom + 32 }}
      />
      <ImportWalletSheet ref={importSheet} />
    </ScreenBox>
  );
}

/** Adds an account to a wallet. Renders nothing for a Ziveder wallet, which has only one account. */
function AddRow({ wallet }: { wallet: WalletWithAccounts }) {
  const navigation = useCompositedMainNavigation();
  // Called for each row whatever the wallet's type, since hooks must run in the same order on
  // every render. Only the seed phrase entry uses the result.
  const addAddress = useAddAddress();
  // Partial on purpose: a type without an entry gives `undefined` below, and then no row is drawn.
  // A new wallet type therefore shows no button until it is added here. The functions are built
  // inside the component because they close over the wallet and the navigation.
  const ways: Partial<Record<WalletType, { title: string; run: () => void }>> = {
    [WalletType.SEED_PHRASE]: { title: label.addAddress, run: () => addAddress(wallet.id) },
    [WalletType.PRIVATE_KEY]: {
      title: label.addPrivateKey,
      // Opens the same screen as the import sheet does for a seed or private key, with
      // `defaultIndex` as an extra parameter. The result is a further wallet or account chosen on
      // that screen: this wallet's id isn't passed.
      run: () => {
        navigation.navigate('ImportSeed', { defaultIndex: 1, isAddMore: true });
        trackClick(TrackingCategory.Wallet, 'Add Private Key');
      },
    },
    [WalletType.ADDRESS]: {
      title: label.viewMoreAddress,
      // Like the private key entry, this passes no wallet id. Only the seed phrase entry is tied
      // to the wallet whose section it stands in.
      run: () => {
        navigation.navigate('WatchAddress', { mode: 'add' });
        trackClick(TrackingCategory.Wallet, 'Watch Address');
      },
    },
  };
  // Holds the title and the action together, so the label and what a press does can't come from
  // different types.
  const way = ways[wallet.type];
  return (
    way && (
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        gap="12"
        px="20"
        height={48}
        hitSlop={0}
        onPress={way.run}
      >
        <Plus size={20} />
        <Text variant="body-s-strong">{way.title}</Text>
      </StyledTouchableOpacity>
    )
  );
}
