/*
 * Draws one address as a pressable row with its index, avatar, shortened address, balance and a
 * checkbox. The row holds no state: a press reports the address, and the check mark changes when
 * the parent passes a new `selected`.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { TextNumber } from 'app/amounts/TextNumber';
import { ChainSymbol } from 'app/chains/ChainSymbol';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { StyledPressable, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { Checkbox } from 'app/design-system/choice/Checkbox';
import { UNREAD_BALANCE } from 'app/wallets/secrets/discoverAddresses';
import { ChainId } from 'kits/chains/ChainId';
import { memo } from 'react';

/**
 * Exported so that placeholder rows can take the same height.
 */
export const ITEM_HEIGHT = 64;

interface WalletItemProps {
  /** The address's index in the phrase, from 0. */
  index: number;
  address: string;
  /**
   * May be `UNREAD_BALANCE`. The amount then receives `undefined` instead of that marker.
   */
  balance: string;
  selected: boolean;
  onSelected: (address: string) => void;
}

/**
 * `memo` compares the props one by one. With a stable `onSelected`, toggling one address renders
 * that row again and leaves its neighbours alone.
 */
export const WalletItem = memo(function WalletItem({
  index,
  address,
  balance,
  selected,
  onSelected,
}: WalletItemProps) {
  // Serves both touch and the space key, so the two can't drift apart.
  const press = () => onSelected(address);
  return (
    <StyledPressable
      role="checkbox"
      aria-checked={selected}
      height={ITEM_HEIGHT}
      flexDirection="row"
      alignItems="center"
      px="L"
      gap="M"
      // Draws the focus ring inside the row: the card clips everything around it.
      style={{ outlineOffset: -3 }}
      onPress={press}
      {...pressBySpace(press)}
    >
      <TextNumber width={20} color="text-subdued">
        {index}
      </TextNumber>
      <MarbleAvatar name={address} size={32} />
      <View flex={1}>
        <Text variant="body-s-strong" numberOfLines={1}>
          {formatAddress(address)}
        </Text>
        <PrettyAmount asterisk color="text-subdued" suffix={ChainSymbol[ChainId.KESTREL]}>
          {balance === UNREAD_BALANCE ? undefined : balance}
        </PrettyAmount>
      </View>
      {/* The whole row acts as the checkbox. This one only shows the state. */}
      <View aria-hidden style={{ pointerEvents: 'none' }}>
        <Checkbox active={selected} tabIndex={-1} />
      </View>
    </StyledPressable>
  );
});
