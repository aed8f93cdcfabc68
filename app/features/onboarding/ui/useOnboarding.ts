import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import type { WalletSetupParams } from '../rules/WalletSetupParams';
import { useOpenWalletSetup } from './useOpenWalletSetup';

/** Leads to a first wallet: a new one, unless the parameters say otherwise. */
export function useOnboarding(params: Partial<WalletSetupParams> = {}) {
  const openWalletSetup = useOpenWalletSetup();
  const createWallet = () =>
    openWalletSetup({
      onboardingMode: OnBoardingMode.CREATE,
      ...params,
      type: params.type || 'create_wallet',
    });
  return { createWallet };
}
