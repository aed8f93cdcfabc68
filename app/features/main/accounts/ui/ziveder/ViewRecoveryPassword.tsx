/*
 * Displays the recovery password of the wallet named in the route and offers the way to change it.
 * The outer component supplies the frame and the gate; the inner one reads the password at render
 * time and hands it to the view. The change itself happens on another screen, so the read has to
 * be repeated on return.
 */
import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { Union } from 'app/design-system/icons/Union';
import appLabels from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import { alert } from 'app/platform/alert';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { RecoveryPasswordView } from 'app/wallets/ziveder/ui/RecoveryPasswordView';
import { RevealGate } from '../reveal/RevealGate';

const texts = appLabels.viewPassword;

/**
 * Shows a Ziveder wallet's recovery password. Call `AuthService.confirmOwner` before you open this screen: it asks for
 * no PIN itself.
 */
export const ViewRecoveryPassword = () => (
  <ScreenBox px="0" edges={['bottom']}>
    <RevealGate texts={appLabels.recoveryPassword} isPassed>
      <Password />
    </RevealGate>
  </ScreenBox>
);

function Password() {
  const { walletId } = useRoute<RouteProp<SharedParams, 'ViewRecoveryPassword'>>().params;
  const navigation = useCompositedMainNavigation();
  // Re-renders when the user comes back: the password may have been changed on the screen above.
  useIsFocused();
  // `getState` reads the store without subscribing to it, so a new password appears only after a
  // re-render, which the focus hook above brings about. An unknown wallet gives an empty password
  // instead of throwing.
  const password = findMpcWallet(walletId)?.getState().masterPassword ?? '';
  // Goes to the change screen only after the user accepts the warning; `no` has no handler and
  // leaves the password as it is.
  const change = () =>
    alert({
      title: texts.changePasswordWarningTitle,
      message: texts.changePasswordWarningDescription,
      buttons: [
        { text: appLabels.buttons.no, style: 'cancel' },
        {
          text: appLabels.buttons.yes,
          isPreferred: true,
          onPress: () => navigation.navigate('ChangeRecoveryPassword', { walletId }),
        },
      ],
    });
  return (
    <>
      <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
        <FramedIcon>
          <Union size={40} />
        </FramedIcon>
        <Text role="heading" variant="display-s">
          {texts.subTitle}
        </Text>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {texts.description}
        </Text>
        <RecoveryPasswordView password={password} alignSelf="stretch" mt="8" />
      </ScrollView>
      <View px="20" py="16">
        <Button variant="secondary" onPress={change}>
          {texts.changePassword}
        </Button>
      </View>
    </>
  );
}
