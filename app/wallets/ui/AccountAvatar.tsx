/*
 * Draws the avatar of an account from its address and, for the current account, can put a check
 * mark in the corner. The address is lowercased first, so a checksummed and a lowercase spelling
 * give the same picture.
 */
import { View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import type { ViewProps } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { CornerBadge } from 'app/design-system/layout/CornerBadge';

type AccountAvatarProps = Omit<ViewProps, 'children'> & {
  address: string;
  size?: number;
  /**
   * The badge needs this flag and `showCurrentAccountCheck`; a list that marks its selection in
   * another way can turn the second one off.
   */
  isCurrentAccount?: boolean;
  /** Marks the current account with a badge. */
  showCurrentAccountCheck?: boolean;
};

export function AccountAvatar({
  address,
  size = 36,
  isCurrentAccount = false,
  showCurrentAccountCheck = true,
  ...props
}: AccountAvatarProps) {
  return (
    <View width={size} height={size} {...props}>
      <MarbleAvatar name={address.toLowerCase()} size={size} />
      {isCurrentAccount && showCurrentAccountCheck && (
        <CornerBadge
          testID="currentAccountCheck"
          size={20}
          borderWidth={2}
          borderColor="border-default"
          backgroundColor="border-default"
        >
          <CheckCircle size={20} weight="fill" color="icon-success" />
        </CornerBadge>
      )}
    </View>
  );
}
