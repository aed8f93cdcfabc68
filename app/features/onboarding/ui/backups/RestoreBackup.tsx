/*
 * Turns a backup and its password into a wallet on this device. `open` fetches and decrypts the
 * phrase, `findAccounts` picks the accounts worth adding, and `useImportPhrase` supplies the last
 * step, which depends on the restore mode. `open` reports its own errors and yields undefined, so
 * the import starts only with a phrase in hand. A wrong password is shown below the field, other
 * errors of `open` as a toast.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { RestoreMode } from 'app/core/navigation/routes';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { CloudError } from 'app/wallets/backups/CloudStore';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import { closeBackupError, showBackupError } from 'app/wallets/backups/ui/backupErrors';
import { checkWalletWithBalances } from 'app/wallets/secrets/discoverAddresses';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { walletModule } from 'app/wallets/walletModule';
import type { DefaultAccount } from 'app/wallets/walletRecords';
import { canSign } from 'kits/wallet/WalletType';
import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { ADDRESS_COUNT, ownsCoins, toDefaultAccounts } from '../../rules/addressSelection';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';
import { BackupPassword } from './BackupPassword';

const texts = appLabels.enterBackupPassword;

interface RestoreBackupProps {
  walletId: string;
  restoreMode: RestoreMode;
}

/** Decrypts a wallet's backup with its password, and adds the wallet. */
export function RestoreBackup({ walletId, restoreMode }: RestoreBackupProps) {
  const [typed, setTyped] = useState('');
  const [isWrong, setWrong] = useState(false);
  const field = useRef<TextInputInstance>(null);
  const { seedsReachLimit } = useCheckWalletLimit();
  const runBehindOverlay = useBehindOverlay();
  const importPhrase = useImportPhrase(restoreMode);
  // Surrounding whitespace is dropped before decryption, while the field keeps the text as typed.
  // A password of spaces alone becomes empty and leaves the button disabled.
  const password = typed.trim();

  // Undefined means that the user has already been told about the failure, so the caller just
  // stops.
  const open = async (): Promise<string | undefined> => {
    try {
      return await cloudWallet.restore(walletId, password);
    } catch (error) {
      Log.error('RestoreBackup', error);
      if (error instanceof CloudError && error.code === 'INCORRECT_PASSWORD') {
        // No toast: the message appears below the field, where the user can correct the password.
        setWrong(true);
        field.current?.focus();
      } else showBackupError(error, appLabels.cloudBackupList.failed);
      return undefined;
    }
  };
  const restore = async () => {
    // Checked before the cloud is asked, so a user at the limit doesn't wait for a phrase that
    // can't be added.
    if (seedsReachLimit) {
      showReachLimitSeedsDialog();
      return;
    }
    await runBehindOverlay(async () => {
      // Removes the messages of an earlier attempt, so that an old error isn't taken for the
      // result of this one.
      setWrong(false);
      closeBackupError();
      const phrase = await open();
      if (phrase) await importPhrase(phrase);
    });
  };

  return (
    <BackupPassword
      ref={field}
      title={texts.title}
      description={texts.description}
      isExact
      value={typed}
      onChangeText={text => {
        setTyped(text);
        setWrong(false);
      }}
      note={
        isWrong && (
          <Text role="alert" variant="body-s" color="text-critical">
            {appLabels.validate.wrongPassword}
          </Text>
        )
      }
      submitLabel={texts.restoreButton}
      isReady={password !== ''}
      onSubmit={() => void restore()}
    />
  );
}

/**
 * The phrase's first account and all others that own KEL. Accounts whose key is already on the device are left out: if
 * the first account were one of them, the phrase would be refused.
 */
async function findAccounts(phrase: string): Promise<DefaultAccount[]> {
  const found = await checkWalletWithBalances(phrase, ADDRESS_COUNT);
  // Watched accounts have no key here and don't count as held, so a restore can still add them
  // with their key.
  const signing = (await walletModule.getAccounts()).filter(({ type }) => canSign(type));
  const held = signing.map(({ address }) => address);
  // Index 0 is kept even without coins, so a phrase that was never used still yields an account.
  // If accounts 0 and 2 are empty and 1 owns KEL, then 0 and 1 are wanted; if the key of 0 is
  // already held, only 1 remains.
  const wanted = found.filter(account => account.index === 0 || ownsCoins(account));
  // `includes` compares the strings exactly, so both sides must write addresses in the same letter
  // case. Otherwise a held account would slip through.
  const addresses = wanted.map(({ address }) => address).filter(address => !held.includes(address));
  return toDefaultAccounts(found, new Set(addresses));
}

/** Adds the wallet. If it is the device's first wallet, the user has to choose an app lock first. */
function useImportPhrase(restoreMode: RestoreMode) {
  const dispatch = useAppDispatch();
  const { createWallet } = useOnboarding();

  // For a device that is already set up. The account search and the adding share one try block, so
  // a failure in either is shown as a refusal, and the completion screen opens only after both
  // succeed.
  const add = async (seed: string) => {
    try {
      const defaultAccounts = await findAccounts(seed);
      // `unwrap` turns a rejected action into a thrown error. Without it, the catch block wouldn't
      // see the refusal.
      const { accounts } = await dispatch(addNewWallet({ seed, defaultAccounts })).unwrap();
      const addresses = accounts.map(({ address }) => address);
      rootNavigate('SetupCompleted', { type: 'importSeed', addresses });
    } catch (reason) {
      showRefusal(reason);
    }
  };

  // The accounts are chosen first, because the setup flow receives them together with the phrase.
  const setUp = async (seedPhrase: string) => {
    const defaultAccounts = await findAccounts(seedPhrase);
    const onboardingMode = OnBoardingMode.IMPORT;
    await createWallet({ type: 'create_wallet', onboardingMode, seedPhrase, defaultAccounts });
  };

  // Both functions take just the phrase, so `restore` needn't know which one it calls. Each mode
  // other than 'conventional' goes through the setup flow.
  return restoreMode === 'conventional' ? add : setUp;
}
