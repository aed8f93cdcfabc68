import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';

interface AddressInfoProps {
  address: string;
  name: string;
  onClickAddressInfo: () => void;
}

/** The row of the current account in the settings. */
export const AddressInfo = ({ address, name, onClickAddressInfo }: AddressInfoProps) => (
  <OptionItem
    icon={<MarbleAvatar name={address} size={32} />}
    label={
      <View>
        <NameResolverText
          address={address}
          fallbackName={name}
          variant="body-s-strong"
          numberOfLines={1}
          ellipsizeMode="tail"
        />
        <Text variant="body-xs" color="text-subdued" mt="4" aria-label={address}>
          {formatAddress(address, { boldDot: true })}
        </Text>
      </View>
    }
    caretRight
    onPress={onClickAddressInfo}
  />
);
