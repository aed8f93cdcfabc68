/*
 * Shows one account's settings, with rows that depend on the account's type. The route supplies
 * the address and the wallet's id, and the type is looked up by address. MPC accounts get
 * `ZivederAddress` in place of the name row. The name resolver reports back through `setKnsName`,
 * which locks or unlocks that row.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, ScrollView, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useAccount } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import { useState } from 'react';
import { ZivederAddress } from './ziveder/ZivederAddress';

const label = appLabels.editAddress;

/** An account's name, and links to its phrase and its private key. */
export function EditAddress() {
  const { address, walletId } = useRoute<RouteProp<MainParams, 'EditAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  // Undefined if no account is found. The name row then still shows, but neither the phrase nor
  // the private key is offered.
  const type = useAccount(address)?.type;
  // Starts as false, so the name can be edited until the resolver reports otherwise. When true,
  // the row is disabled and loses its caret.
  const [isKnsName, setKnsName] = useState(false);
  // Leaves room for the label beside a long name: on a screen 390 points wide, the name gets 130.
  const nameWidth = useScreenWidth() / 3;
  // Such an account gets both links, the phrase by wallet id and the private key by address. An
  // account of type `PRIVATE_KEY` gets only the second.
  const hasPhrase = type === WalletType.SEED_PHRASE;
  const isZiveder = type === WalletType.MPC;
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={isZiveder ? label.mpcScreenTitle : label.screenTitle} />
      <ScrollView contentContainerStyle={{ padding: 20, gap: 24 }}>
        <View alignItems="center">
          <MarbleAvatar name={address} size={96} />
        </View>
        {isZiveder && <ZivederAddress walletId={walletId} />}
        {!isZiveder && (
          <OptionItem
            label={label.addressName}
            disabled={isKnsName}
            suffix={
              <NameResolverText
                address={address}
                handleSetIsKNSName={setKnsName}
                variant="body-s-strong"
                color="text-subdued"
                maxWidth={nameWidth}
                mr="8"
                numberOfLines={1}
              />
            }
            caretRight={!isKnsName}
            onPress={() => navigation.navigate('RenameAddress', { address, walletId })}
          />
        )}
        <OptionGroup>
          {hasPhrase && (
            <OptionItem
              label={label.showSRP}
              caretRight
              onPress={() => navigation.navigate('RecoveryPhrase', { walletId })}
            />
          )}
          {(hasPhrase || type === WalletType.PRIVATE_KEY) && (
            <OptionItem
              label={label.showPrivateKey}
              caretRight
              onPress={() => navigation.navigate('PrivateKey', { address })}
            />
          )}
        </OptionGroup>
      </ScrollView>
    </ScreenBox>
  );
}
