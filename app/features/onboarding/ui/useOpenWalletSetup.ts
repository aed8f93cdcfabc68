import { useNavigation } from 'app/core/navigation/useNavigation';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import type { WalletSetupParams } from '../rules/WalletSetupParams';

/** Opens the step that protects a first wallet and then puts it on the device. */
export function useOpenWalletSetup() {
  const navigation = useNavigation();
  return async (params: WalletSetupParams): Promise<void> => {
    const hasSensor = await isBiometricSupported().catch(() => false);
    navigation.navigate(hasSensor ? 'EnableBiometric' : 'SetupPINCode', params);
  };
}
