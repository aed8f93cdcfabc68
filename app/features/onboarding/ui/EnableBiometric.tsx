import { type RouteProp, useRoute } from '@react-navigation/native';
import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { BiometricPicture } from './drawings/BiometricPicture';
import { useEnableBiometric } from './useEnableBiometric';

const texts = appLabels.setupSecurity.biometric;

/** Offers to lock the wallet with the device's own lock. */
export function EnableBiometric() {
  const { params } = useRoute<RouteProp<AuthParams, 'EnableBiometric'>>();
  const navigation = useNavigation();
  const { width } = useScreenDimensions();
  const { isBusy, enable } = useEnableBiometric(params);
  return (
    <ScreenBox>
      <TopHeader />
      <View flex={1} alignItems="center" justifyContent="center">
        <BiometricPicture width={0.56 * width} />
        <Text variant="h4-strong" role="heading" textAlign="center" mt="24">
          {isBusy ? commonLabel.loadingWithDot : texts.title}
        </Text>
        <Text
          variant="body-m"
          color="text-subdued"
          textAlign="center"
          mt="8"
          maxWidth={300}
          minHeight={44}
        >
          {isBusy ? ' ' : texts.description}
        </Text>
      </View>
      <Button loading={isBusy} disabled={isBusy} onPress={() => void enable()}>
        {texts.enable}
      </Button>
      <Button
        variant="subtle"
        mt="12"
        mb="16"
        disabled={isBusy}
        onPress={() => navigation.navigate('SetupPINCode', params)}
      >
        {texts.usePin}
      </Button>
    </ScreenBox>
  );
}
