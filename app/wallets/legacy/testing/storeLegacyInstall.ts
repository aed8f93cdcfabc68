import { LEGACY_ENCRYPTION_KEY } from 'app/core/config/buildConfig';
import appLabels from 'app/design-system/labels/appLabels';
import { credentials } from 'app/platform/credentials';
import { keyValueStore } from 'app/platform/keyValueStore';
import { NodeEncryptor } from 'kits/wallet/testing/NodeEncryptor';

/** Encrypts as the older app did, with Node's crypto instead of the app's. */
const seal = (content: unknown, password: string) =>
  new NodeEncryptor({ password }).encrypt(
    typeof content === 'string' ? content : JSON.stringify(content),
  );

const LEGACY_PASSWORD = 'a long password of the older app';

interface LegacyInstall {
  pin: string;
  /** The contents of the items by key: one "vault", or several keys that begin with "account_". */
  wallets: Record<string, object>;
  account?: object;
  hasBiometrics?: boolean;
}

/** Stores an older install on the device, with some entries that no wallet needs. */
export async function storeLegacyInstall({
  pin,
  wallets,
  account = {},
  hasBiometrics = false,
}: LegacyInstall): Promise<void> {
  const isFirstGeneration = 'vault' in wallets;
  for (const [key, content] of Object.entries(wallets)) {
    await keyValueStore.set(key, await seal(content, isFirstGeneration ? pin : LEGACY_PASSWORD));
  }
  if (!isFirstGeneration) {
    const text = await seal(LEGACY_PASSWORD, pin);
    await credentials.set('vault_key', { account: 'vault_key', text });
  }
  if (hasBiometrics) {
    const text = await seal(pin, LEGACY_ENCRYPTION_KEY);
    const options = { prompt: appLabels.biometricPrompt };
    await credentials.set('', { account: 'kestrel-wallet-user', text }, options);
  }
  const state = { account: { ...account, enableBiometricLogin: hasBiometrics, token: 'old' } };
  await keyValueStore.set('[EasyPeasyStore][2]', JSON.stringify({ ...state, settings: {} }));
  await keyValueStore.set('wc@2:core:0.3//keychain', '{}');
  await keyValueStore.set('install', '1');
}
