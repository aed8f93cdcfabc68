import { Text, useBottomSheetModal, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Info } from 'app/design-system/icons/Info';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { Fragment } from 'react';
import type { ListedAddress } from '../../rules/addressSelection';
import { GroupInfoSheet } from './GroupInfoSheet';
import { ListBone } from './ListBone';
import { WalletItem } from './WalletItem';

const { activeWallets, inactiveWallets } = appLabels.discoverAddresses;

type AddressWithBalanceListProps = Omit<ViewProps, 'children'> & {
  data: ListedAddress[];
  isLoading: boolean;
  /** Whether these are the addresses that own coins. */
  isPositive: boolean;
  allSelected: boolean;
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
  const infoSheet = useBottomSheetModal();
  const { title, description } = isPositive ? activeWallets : inactiveWallets;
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
