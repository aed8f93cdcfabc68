import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Toggle } from 'app/design-system/choice/Toggle';
import { Trash } from 'app/design-system/icons/Trash';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { memo } from 'react';
import { FadeInRight } from 'react-native-reanimated';
import type { TokenRow } from './TokenRow';

interface ManageTokenItemProps {
  row: TokenRow;
  isOn: boolean;
  isEditing: boolean;
  onToggle: (row: TokenRow, isOn: boolean) => void;
  onRemove: (row: TokenRow) => void;
}

/** One token, with the switch that shows it or, while the list is edited, the way to remove it. */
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
        <Text
          variant="body-m-strong"
          textTransform="uppercase"
          numberOfLines={1}
          color={row.found ? 'text-highlight' : 'text-default'}
        >
          {row.symbol || FallbackString}
        </Text>
        <Text variant="body-s" color="text-subdued" numberOfLines={1}>
          {row.name}
        </Text>
      </View>
      {isEditing ? (
        <ReanimatedView entering={FadeInRight} opacity={row.isCustom ? 1 : 0.4}>
          <StyledTouchableOpacity
            accessibilityLabel={`Remove ${row.symbol}`}
            onPress={() => onRemove(row)}
          >
            <Trash size={24} color="icon-critical" />
          </StyledTouchableOpacity>
        </ReanimatedView>
      ) : (
        <View opacity={row.isNative ? 0.4 : 1}>
          <Toggle aria-label={row.symbol} active={isOn} onChange={() => onToggle(row, !isOn)} />
        </View>
      )}
    </View>
  );
});
