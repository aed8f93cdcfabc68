import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useAllAccounts } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { canSign } from 'kits/wallet/WalletType';

interface ApprovedAccountProps {
  account: WalletAccount;
  onPress: () => void;
}

/** The account that the dApp will see. A press lets the user choose another one. */
export function ApprovedAccount({ account, onPress }: ApprovedAccountProps) {
  const signing = useAllAccounts().filter(({ type }) => canSign(type));
  return (
    <View mt="24">
      <SectionTitle>{appLabels.approvedAccounts.sectionTitle}</SectionTitle>
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        gap="12"
        p="16"
        borderRadius="12"
        backgroundColor="surface-subdued"
        onPress={onPress}
      >
        <MarbleAvatar name={account.address} size={32} />
        <View flex={1}>
          <NameResolverText
            address={account.address}
            fallbackName={account.nickname}
            variant="body-s-strong"
            numberOfLines={1}
          />
          <Text variant="body-s" color="text-subdued">
            {formatAddress(account.address)}
          </Text>
        </View>
        {signing.length > 1 && <CaretRight size={20} color="icon-subdued" />}
      </StyledTouchableOpacity>
    </View>
  );
}

export const SectionTitle = ({ children }: { children: string }) => (
  <Text role="heading" variant="label-s" color="text-subdued" textTransform="uppercase" mb="8">
    {children}
  </Text>
);
