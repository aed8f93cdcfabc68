/*
 * Turns the params of a wallet set-up into a label for analytics and into the params of the
 * completion screen. `type` decides first, and the mode then separates importing from creating.
 */
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import type { SetupCompletedParams } from './SetupCompletedParams';
import type { WalletSetupParams } from './WalletSetupParams';

/** What analytics call the new wallet. */
export function toSetupEvent({ type, onboardingMode }: WalletSetupParams): string {
  const action = onboardingMode === OnBoardingMode.IMPORT ? 'Import' : 'Create';
  switch (type) {
    case 'import_private_key':
      return `${action} Private Key Wallet`;
    case 'watch_only':
      return 'Created watch-Only wallet';
    default:
      return `${action} Recovery Phrase Wallet`;
  }
}

/** What the completion screen shows for the new wallet. A watched address has none. */
export function toSetupCompleted(params: WalletSetupParams): SetupCompletedParams | undefined {
  const { type, onboardingMode, defaultAccounts } = params;
  if (type === 'watch_only') return undefined;
  // 'create_wallet' covers an imported phrase as well, so only the mode tells a new phrase from an
  // imported one.
  const isNew = type === 'create_wallet' && onboardingMode === OnBoardingMode.CREATE;
  return {
    type: isNew ? 'createSeed' : 'importSeed',
    addresses: defaultAccounts?.map(({ address }) => address),
  };
}
