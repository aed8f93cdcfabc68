/*
 * Puts the QR code view on a screen of its own, with a close button that goes back. The header
 * stays outside the scroll view, so the button remains in reach on small screens.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, ScrollView, View } from 'app/design-system';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { MyQRCodeView } from './MyQRCodeView';
import { useRequestEnd } from './useRequestEnd';

/** Shows only the account's QR code, for others to scan. */
export function MyQRCode() {
  const navigation = useCompositedMainNavigation();
  // `MyQRCodeView` doesn't call this hook itself, so the screen around it has to.
  useRequestEnd();
  return (
    <ScreenBox px="0">
      <View px="20" zIndex={1}>
        <TopHeader
          prefixButton={<View />}
          suffixButton={<CloseButton onPress={() => navigation.goBack()} />}
        />
      </View>
      <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
        <MyQRCodeView pt="12" pb="32" />
      </ScrollView>
    </ScreenBox>
  );
}
