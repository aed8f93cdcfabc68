import { LEGACY_ENCRYPTION_KEY } from 'app/core/config/buildConfig';
import appLabels from 'app/design-system/labels/appLabels';
import { credentials } from 'app/platform/credentials';
import { NO_SERVICE } from 'app/platform/credentials/types';
import { WrongPinError } from 'kits/wallet';
import { z } from 'zod';
import { KeychainUtils } from '../secrets/BaseKeychainStore';
import { Encryptor } from '../secrets/Encryptor';

export const VAULT_KEY = 'vault_key';
const PIN_ACCOUNT = 'kestrel-wallet-user';

const $envelope = z.object({
  cipher: z.base64().min(1),
  iv: z.string().regex(/^[0-9a-f]{32}$/i),
  salt: z.string().min(1),
});

/** The older wallets can't be decrypted any more, whatever the PIN. */
export class LostWalletsError extends Error {}

/** The replacement character: it stands for bytes that aren't valid UTF-8. */
const NO_TEXT = '\uFFFD';

/**
 * Decrypts an envelope. Rejects with a `LostWalletsError` if it is damaged, and with a `WrongPinError` if the password
 * is wrong. The errors contain no secrets.
 */
export async function openEnvelope(text: string, password: string): Promise<string> {
  try {
    $envelope.parse(JSON.parse(text));
  } catch {
    throw new LostWalletsError('This envelope is damaged');
  }
  const content = await new Encryptor({ password }).decrypt(text).catch(() => NO_TEXT);
  // A wrong password sometimes decrypts to bytes, but they are hardly ever valid text.
  if (content.includes(NO_TEXT)) throw new WrongPinError();
  return content;
}

/**
 * The password with which later versions of the older app encrypted their wallets. They stored it encrypted with the
 * PIN. `undefined` if the device has lost it.
 */
export async function getLegacyPassword(pin: string): Promise<string | undefined> {
  const entry = await credentials.get(VAULT_KEY);
  return entry && openEnvelope(entry.text, pin);
}

export const legacySecureStorage = {
  /**
   * The PIN that the older app stored behind biometrics. `undefined` if it is gone. Rejects if the user declines the
   * prompt.
   */
  async getValue(): Promise<string | undefined> {
    const options = { service: NO_SERVICE, prompt: appLabels.biometricPrompt };
    const envelope = await KeychainUtils.load(PIN_ACCOUNT, options);
    return envelope && openEnvelope(envelope, LEGACY_ENCRYPTION_KEY);
  },
};
