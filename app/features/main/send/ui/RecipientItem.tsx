/*
 * Draws one tappable row for an address: an avatar, a name and the shortened address.
 * `RecipientList` and `SelectRecipient` both use it, and the row hands its own address to
 * `onPress`, so one handler can serve a whole list.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { memo } from 'react';

type RecipientItemProps = Omit<StyledTouchableOpacityProps, 'onPress' | 'children'> & {
  address: string;
  nickname?: string;
  onPress: (address: string) => void;
};

/**
 * `memo` skips a render while the props stay the same, which helps only if the parent keeps
 * passing the same `onPress`. The avatar gets the address in lower case, so that two spellings of
 * one address look alike.
 */
export const RecipientItem = memo(function RecipientItem({
  address,
  nickname,
  onPress,
  ...props
}: RecipientItemProps) {
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      gap="12"
      py="12"
      hitSlop={0}
      onPress={() => onPress(address)}
      {...props}
    >
      <MarbleAvatar name={address.toLowerCase()} size={32} />
      <View flex={1}>
        <NameResolverText
          address={address}
          fallbackName={nickname}
          variant="body-m-strong"
          numberOfLines={1}
        />
        <Text variant="body-s" color="text-subdued" fontVariant={['tabular-nums']}>
          {formatAddress(address)}
        </Text>
      </View>
    </StyledTouchableOpacity>
  );
});
