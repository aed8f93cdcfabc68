/*
 * Lets the user change the nickname of the account given by the route's `address` and `walletId`.
 * The text is edited in `NameField`, and the store changes only when the user saves, after which
 * the screen closes.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ScreenBox, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import { setAccountNickname } from 'app/wallets/state/walletSlice';
import { useAccount } from 'app/wallets/ui/useWallets';
import { NameField } from './NameField';

const label = appLabels.renameAddress;

export function RenameAddress() {
  // The lookup below needs only the address, but the update needs both values to name one account
  // in one wallet.
  const { address, walletId } = useRoute<RouteProp<MainParams, 'RenameAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  // May find nothing. The field then starts empty, and Save stays disabled until something is
  // typed.
  const account = useAccount(address);
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={label.screenTitle} />
      <View p="20">
        <NameField
          name={account?.nickname ?? ''}
          label={label.screenTitle}
          onSave={nickname => {
            // No `onLeave` is passed to the field, so this is the only path that stores a name:
            // going back in another way drops the text.
            dispatch(setAccountNickname({ walletId, address, nickname }));
            navigation.goBack();
          }}
          onCancel={() => navigation.goBack()}
        />
      </View>
    </ScreenBox>
  );
}
