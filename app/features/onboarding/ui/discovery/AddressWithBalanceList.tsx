/*
 * Renders one group of addresses: a header with the group's name and a link to select or unselect
 * the whole group, then the rows. It keeps no selection of its own: presses go up through the
 * callbacks, and the new state comes back in `data` and `allSelected`. Pressing the name opens a
 * sheet that explains the group, with the same title as the header.
 */
import {
  BottomSheet,
  Button,
  Text,
  useBottomSheetModal,
  useForwardBottomSheetModal,
  View,
} from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Info } from 'app/design-system/icons/Info';
import { X } from 'app/design-system/icons/X';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { Fragment, type Ref } from 'react';
import type { ListedAddress } from '../../rules/addressSelection';
import { ITEM_HEIGHT, WalletItem } from './WalletItem';

const { activeWallets, inactiveWallets, unreadWallets } = appLabels.discoverAddresses;
/**
 * Each placeholder row is as high as a real one, so five of them take 5 × 64 = 320.
 */
const BONE_ROWS = 5;

type AddressWithBalanceListProps = Omit<ViewProps, 'children'> & {
  /**
   * Rows are keyed by address, so an address may occur only once in a group.
   */
  data: ListedAddress[];
  /**
   * Matters only while `data` is empty: then the placeholder shows. During a retry, rows that are
   * already there stay visible.
   */
  isLoading: boolean;
  /** Whether these addresses own coins. `undefined` if their balances couldn't be read. */
  isPositive?: boolean;
  /**
   * Chooses both the label of the header's link and its action, so the two always agree.
   */
  allSelected: boolean;
  /**
   * Goes unchanged to the memoized rows. A new function on each render would make all of them
   * render again.
   */
  onSelectItem: (address: string) => void;
  onSelectAll: () => void;
  onUnselectAll: () => void;
};

/** One group of discovered addresses. It doesn't scroll by itself. */
export function AddressWithBalanceList({
  data,
  isLoading,
  isPositive,
  allSelected,
  onSelectItem,
  onSelectAll,
  onUnselectAll,
  ...props
}: AddressWithBalanceListProps) {
  // Connects the header with the sheet at the end of this component: pressing the name calls
  // `present` on the handle that the sheet puts here.
  const infoSheet = useBottomSheetModal();
  // An undefined `isPositive` gives the inactive texts here too, but the next line replaces them.
  const known = isPositive ? activeWallets : inactiveWallets;
  // Three cases: `true` is active, `false` is inactive, and `undefined` is unread. Leaving the
  // prop out therefore means unread, and an inactive group has to pass `false` explicitly.
  const { title, description } = isPositive === undefined ? unreadWallets : known;
  return (
    <View {...props}>
      <View flexDirection="row" alignItems="center" justifyContent="space-between" py="M">
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          gap="XS"
          onPress={() => infoSheet.current?.present()}
        >
          <Text color="text-subdued">{title}</Text>
          <Info size={16} color="icon-subdued" />
        </StyledTouchableOpacity>
        <StyledTouchableOpacity onPress={allSelected ? onUnselectAll : onSelectAll}>
          <Text variant="body-s-strong" color="text-highlight">
            {allSelected ? commonLabel.unselectAll : commonLabel.selectAll}
          </Text>
        </StyledTouchableOpacity>
      </View>
      {data.length === 0 && isLoading && <ListBone />}
      {data.length > 0 && (
        <View overflow="hidden" borderRadius="card" backgroundColor="surface-default">
          {data.map(({ index, address, balance, selected }, row) => (
            <Fragment key={address}>
              {row > 0 && <View height={1} backgroundColor="border-default" />}
              <WalletItem {...{ index, address, balance, selected }} onSelected={onSelectItem} />
            </Fragment>
          ))}
        </View>
      )}
      <GroupInfoSheet ref={infoSheet} title={title} description={description} />
    </View>
  );
}

/** Shown while the addresses load. */
function ListBone() {
  // The rows never change their order, so the index is good enough as a key.
  return (
    <View>
      {Array.from({ length: BONE_ROWS }, (_, index) => (
        <View key={index} height={ITEM_HEIGHT} px="L" justifyContent="center" gap="S">
          <Shimmer initialLayout={{ width: 180, height: 14 }} />
          <Shimmer initialLayout={{ width: 100, height: 10 }} />
        </View>
      ))}
    </View>
  );
}

interface GroupInfoSheetProps {
  /**
   * The parent's way to open the sheet. Closing also works from inside, without the parent.
   */
  ref: Ref<BottomSheetModalHandle>;
  title: string;
  description: string;
}

/** Says what a group of addresses has in common. */
function GroupInfoSheet({ ref, title, description }: GroupInfoSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  // Shared by the cross and the button at the bottom. It does nothing if no sheet is mounted.
  const close = () => sheet.current?.dismiss();
  return (
    <BottomSheet.Modal ref={sheet} handleComponent={null}>
      <BottomSheet.StyledView px="XL" pt="XL">
        <View flexDirection="row" alignItems="center" justifyContent="space-between">
          <BottomSheet.Title variant="h5" mt="0" mb="0">
            {title}
          </BottomSheet.Title>
          <StyledTouchableOpacity accessibilityLabel={commonLabel.close} onPress={close}>
            <X size={20} color="icon-subdued" />
          </StyledTouchableOpacity>
        </View>
        <Text variant="body-m" color="text-subdued" mt="M" mb="2xl">
          {description}
        </Text>
        <Button variant="subtle" onPress={close}>
          {commonLabel.close}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
