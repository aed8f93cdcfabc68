/*
 * Draws a wallet's accounts as rows that can be dragged into a new order, with buttons to remove
 * and rename them. A new order goes straight to the store, while renaming and removing are left to
 * the parent through callbacks. The rows display and fetch the KNS names; the list reads the same
 * names from the query cache to label the rows for accessibility and to decide which of them can
 * be renamed.
 */
import { knsApi } from 'app/chains/kns/knsApi';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Button, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { PencilSimple } from 'app/design-system/icons/PencilSimple';
import { Trash } from 'app/design-system/icons/Trash';
import { ReorderList } from 'app/design-system/list/ReorderList';
import type { WalletWithAccounts } from 'app/wallets/state/selectWallets';
import { updateAccountsInWallet } from 'app/wallets/state/walletSlice';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { WalletType } from 'kits/wallet/WalletType';
import { shallowEqual } from 'react-redux';

/**
 * Given to `ReorderList` as the height of each row, so a row's content has to fit into it. The
 * icon buttons, at 36, do.
 */
const ROW_HEIGHT = 56;

interface AccountRowsProps {
  wallet: WalletWithAccounts;
  onRename: (account: WalletAccount) => void;
  onRemove: (account: WalletAccount) => void;
}

/**
 * Joins both values so that one address held by two wallets still gives two ids.
 */
const toId = ({ walletId, address }: WalletAccount) => `${walletId}-${address}`;

/** A wallet's accounts, to be put in order, renamed and removed. */
export function AccountRows({ wallet, onRename, onRemove }: AccountRowsProps) {
  const dispatch = useAppDispatch();
  // Only reads the cache: the rows fetch the names.
  const knsNames = useAppSelector(
    state => wallet.accounts.map(it => knsApi.endpoints.getName.select(it.address)(state).data),
    shallowEqual,
  );
  // `knsNames` has the same order as `wallet.accounts`, so the account's index finds its name.
  // `indexOf` compares by reference: pass the objects from `wallet.accounts` themselves, because a
  // copy gives -1 and thus no name. The selector builds a new array on each run, which is why it
  // is compared with `shallowEqual`; otherwise each store change would render all rows again.
  const getKnsName = (account: WalletAccount) => knsNames[wallet.accounts.indexOf(account)];
  return (
    <View borderRadius="12" overflow="hidden" backgroundColor="surface-subdued">
      <ReorderList
        separated
        items={wallet.accounts}
        toId={toId}
        toLabel={account => getKnsName(account) || account.nickname}
        rowHeight={ROW_HEIGHT}
        renderRow={account => (
          <AccountRow
            account={account}
            knsName={getKnsName(account)}
            onRename={() => onRename(account)}
            onRemove={() => onRemove(account)}
          />
        )}
        onReorder={accounts => dispatch(updateAccountsInWallet({ walletId: wallet.id, accounts }))}
      />
    </View>
  );
}

interface AccountRowProps {
  account: WalletAccount;
  /**
   * Empty both before the name has been fetched and when the address has none. In either case the
   * nickname is used.
   */
  knsName?: string | null;
  onRename: () => void;
  onRemove: () => void;
}

/**
 * The rename button is left out when a KNS name exists, because the nickname is only the fallback
 * and a new one wouldn't be seen. It is left out for MPC accounts as well. A row can lose its
 * button shortly after it appears, once its name has been fetched.
 */
function AccountRow({ account, knsName, onRename, onRemove }: AccountRowProps) {
  const { address, nickname, type } = account;
  return (
    <View flexDirection="row" alignItems="center" gap="12" pl="8" pr="4">
      <RemoveButton name={knsName || nickname} onPress={onRemove} />
      <MarbleAvatar name={address} size={24} />
      <View flex={1}>
        <NameResolverText address={address} fallbackName={nickname} numberOfLines={1} />
      </View>
      {!knsName && type !== WalletType.MPC && <RenameButton name={nickname} onPress={onRename} />}
    </View>
  );
}

/**
 * Shared by the buttons for accounts and for wallets. The name is used only in the accessibility
 * label, which tells apart buttons that all look the same.
 */
interface EditButtonProps {
  /** The name of the account or wallet. */
  name: string;
  onPress: () => void;
}

export const RemoveButton = ({ name, onPress }: EditButtonProps) => (
  <Button
    $iconOnly={{ size: 36 }}
    variant="subtle"
    accessibilityLabel={`Remove ${name}`}
    onPress={onPress}
  >
    <Trash size={16} color="icon-critical" />
  </Button>
);

export const RenameButton = ({ name, onPress }: EditButtonProps) => (
  <Button
    $iconOnly={{ size: 36 }}
    variant="subtle"
    accessibilityLabel={`Rename ${name}`}
    onPress={onPress}
  >
    <PencilSimple size={16} />
  </Button>
);
