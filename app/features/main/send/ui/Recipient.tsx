/*
 * Shows who will receive a payment, with an avatar, the name and the shortened address.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import appLabels from 'app/design-system/labels/appLabels';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { memo } from 'react';

/**
 * The only prop is a string, so a new fee or balance in the parent doesn't render this again. The
 * address is in lower case for the avatar, so that its spelling doesn't change the picture.
 */
export const Recipient = memo(function Recipient({ address }: { address: string }) {
  return (
    <View flexDirection="row" alignItems="center" gap="12" minHeight={40} my="8">
      <MarbleAvatar name={address.toLowerCase()} size={32} />
      <View flex={1}>
        <Text variant="body-xs" color="text-subdued">
          {appLabels.enterAmount.sendTo}
        </Text>
        <NameResolverText
          address={address}
          includeWalletName
          shouldFallbackToAddress
          suffix={`\u00a0(${formatAddress(address)})`}
          variant="body-s-strong"
          numberOfLines={1}
        />
      </View>
    </View>
  );
});
