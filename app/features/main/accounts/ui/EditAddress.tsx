import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { SettingLayout } from 'app/design-system/layout/SettingLayout';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useAccount } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import { useState } from 'react';
import { ZivederAddress } from './ziveder/ZivederAddress';

const label = appLabels.editAddress;

/** One account: its name, and the way to its secrets. */
export function EditAddress() {
  const { address, walletId } = useRoute<RouteProp<MainParams, 'EditAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  const type = useAccount(address)?.type;
  const [isKnsName, setKnsName] = useState(false);
  const caret = <CaretRight size={20} color="icon-subdued" />;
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
          <SettingLayout
            title={label.addressName}
            disabled={isKnsName}
            rightView={
              <View flexDirection="row" alignItems="center" gap="8" flexShrink={1} maxWidth="50%">
                <NameResolverText
                  address={address}
                  handleSetIsKNSName={setKnsName}
                  color="text-subdued"
                  numberOfLines={1}
                />
                {!isKnsName && caret}
              </View>
            }
            onPress={() => navigation.navigate('RenameAddress', { address, walletId })}
          />
        )}
        <View>
          {hasPhrase && (
            <SettingLayout
              lastIndex={1}
              title={<Text variant="body-s-strong">{label.showSRP}</Text>}
              rightView={caret}
              onPress={() => navigation.navigate('RecoveryPhrase', { walletId })}
            />
          )}
          {(hasPhrase || type === WalletType.PRIVATE_KEY) && (
            <SettingLayout
              index={hasPhrase ? 1 : 0}
              lastIndex={hasPhrase ? 1 : 0}
              title={label.showPrivateKey}
              rightView={caret}
              onPress={() => navigation.navigate('PrivateKey', { address })}
            />
          )}
        </View>
      </ScrollView>
    </ScreenBox>
  );
}
