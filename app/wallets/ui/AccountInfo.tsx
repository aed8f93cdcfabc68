/*
 * Lays out one account as avatar, name and shortened address, with an optional control at the
 * right. The address drives everything: it looks up the stored account for a nickname, which is
 * the fallback for a resolved name, and it feeds the avatar, the text and the copy button. The
 * same content goes into a touchable or a plain view, depending on whether `onPress` is given.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Button, Text, View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import type { ViewProps } from 'app/design-system/base/View';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import { SelectionBar } from 'app/design-system/list/SelectionBar';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactElement } from 'react';
import { AccountAvatar } from './AccountAvatar';
import { copyAddress } from './copyAddress';
import { NameResolverText } from './NameResolverText';
import { useAccount } from './useWallets';

type AccountInfoProps = Omit<ViewProps, 'children'> & {
  address: string;
  selected?: boolean;
  /**
   * Has an effect only while `suffixComponent` is null or undefined.
   */
  showCopyAddress?: boolean;
  /** Shown instead of the copy button. */
  suffixComponent?: ReactElement;
  /** Makes the row a radio button. The copy button beside it stays separate. */
  onPress?: () => void;
};

/**
 * Shared by the pressable and the plain variant so that both have the same layout. `flex: 1` takes
 * the free width and pushes the suffix or copy button to the right edge.
 */
const CONTENT = { flex: 1, flexDirection: 'row', alignItems: 'center', mr: '12' } as const;
/** Extends the touch area to the row's padding. */
const ROW_RIM = { top: 8, bottom: 8, left: 16 };

/** A row for lists of accounts, with the account's avatar, name and address. */
export function AccountInfo({
  address,
  selected = false,
  showCopyAddress = false,
  suffixComponent,
  onPress,
  ...props
}: AccountInfoProps) {
  // The lookup uses the lowercase form, so a checksummed `address` finds the same account. For an
  // address without an account the result is empty and the row shows no nickname.
  const account = useAccount(address.toLowerCase());
  // The avatar's own check mark is off, as the row marks a selection with the bar and the
  // background.
  const content = (
    <>
      <AccountAvatar
        address={address}
        isCurrentAccount={selected}
        showCurrentAccountCheck={false}
      />
      <View flex={1} ml="12">
        <NameResolverText
          address={address}
          fallbackName={account?.nickname}
          variant="body-s-strong"
          numberOfLines={1}
        />
        <Text
          variant="body-s"
          color="text-subdued"
          numberOfLines={1}
          fontVariant={['tabular-nums']}
        >
          {formatAddress(address, { boldDot: true })}
        </Text>
      </View>
    </>
  );
  // The paddings of 16 and 8 are the same numbers as in `ROW_RIM`; change them together, or the
  // touch area no longer fits the row. `props` comes after the background, so a caller can
  // override the selected colour. The copy button is a sibling of the touchable, which lets it be
  // pressed without choosing the account.
  return (
    <View
      flexDirection="row"
      alignItems="center"
      px="16"
      py="8"
      {...(selected && { backgroundColor: 'surface-secondary-default' })}
      {...props}
    >
      {selected && <SelectionBar />}
      {onPress ? (
        <StyledTouchableOpacity
          {...CONTENT}
          accessibilityRole="radio"
          aria-checked={selected}
          hitSlop={ROW_RIM}
          onPress={onPress}
          {...pressBySpace(onPress)}
        >
          {content}
        </StyledTouchableOpacity>
      ) : (
        <View {...CONTENT}>{content}</View>
      )}
      {suffixComponent ??
        (showCopyAddress && (
          <NameResolverText address={address} shouldFallbackToAddress>
            {({ name }) => (
              <Button
                $iconOnly={{ size: 36 }}
                accessibilityLabel={`Copy address of ${name}`}
                onPress={() => copyAddress(address)}
              >
                <CopySimple size={16} color="icon-on-secondary" />
              </Button>
            )}
          </NameResolverText>
        ))}
    </View>
  );
}
