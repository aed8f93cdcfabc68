import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { WalletPicture } from './drawings/WalletPicture';
import { StepScreen } from './StepScreen';
import { useCreateSeedWallet } from './useCreateSeedWallet';

const texts = appLabels.register;

/** The ways to a wallet that is new. */
export function Register() {
  const { params } = useRoute<RouteProp<AuthParams, 'Register'>>();
  const navigation = useNavigation();
  const createSeedWallet = useCreateSeedWallet(params?.type);
  return (
    <StepScreen
      Picture={WalletPicture}
      title={texts.title}
      footer={
        <>
          <Button onPress={() => void createSeedWallet()}>{texts.withSeedPhrase}</Button>
          <Button
            variant="subtle"
            onPress={() => navigation.navigate('RegisterEmailSocial', params)}
          >
            {texts.withEmail}
          </Button>
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.emailNotAvailableYet}
          </Text>
        </>
      }
    />
  );
}
