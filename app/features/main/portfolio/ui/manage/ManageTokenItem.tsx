import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { Toggle } from 'app/design-system/choice/Toggle';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { memo } from 'react';
import { RemoveButton } from './listParts';
import type { TokenRow } from './TokenRow';

interface ManageTokenItemProps {
  row: TokenRow;
  isOn: boolean;
  isEditing: boolean;
  onToggle: (row: TokenRow, isOn: boolean) => void;
  onRemove: (row: TokenRow) => void;
}

/**
 * The row of a token, with a switch that shows or hides it. While the list is edited, it has a button to remove the
 * token instead.
 */
export const ManageTokenItem = memo(function ManageTokenItem({
  row,
  isOn,
  isEditing,
  onToggle,
  onRemove,
}: ManageTokenItemProps) {
  return (
    <View flexDirection="row" alignItems="center" minHeight={44}>
      <TokenBadge source={row.logoUrl} chainId={row.chainId} size={36} />
      <View flex={1} px="12">
        <View flexDirection="row" alignItems="center" gap="8">
          <Text
            variant="body-m-strong"
            textTransform="uppercase"
            numberOfLines={1}
            flexShrink={1}
            color={row.found ? 'text-highlight' : 'text-default'}
          >
            {row.symbol || FallbackString}
          </Text>
          {/* Anybody can create a token with a well-known name, so the address is shown, too. */}
          {row.found && !row.isNative && (
            <Text variant="body-s" color="text-on-subdued">
              {formatAddress(row.address).toLowerCase()}
            </Text>
          )}
        </View>
        <Text variant="body-s" color="text-subdued" numberOfLines={1}>
          {row.name}
        </Text>
      </View>
      {isEditing ? (
        <RemoveButton name={row.symbol} canRemove={row.isCustom} onPress={() => onRemove(row)} />
      ) : (
        <View opacity={row.isNative ? 0.4 : 1}>
          <Toggle aria-label={row.symbol} active={isOn} onChange={() => onToggle(row, !isOn)} />
        </View>
      )}
    </View>
  );
});
