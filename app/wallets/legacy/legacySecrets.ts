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

/** No PIN opens the older wallets any more. */
export class LostWalletsError extends Error {}

/** Stands in texts for bytes that are none. */
const NO_TEXT = '\uFFFD';

/** What an envelope holds. Tells a damaged one from a wrong password; its errors hold nothing secret. */
export async function openEnvelope(text: string, password: string): Promise<string> {
  try {
    $envelope.parse(JSON.parse(text));
  } catch {
    throw new LostWalletsError('This envelope is damaged');
  }
  const content = await new Encryptor({ password }).decrypt(text).catch(() => NO_TEXT);
  // A wrong password now and then deciphers to something.
  if (content.includes(NO_TEXT)) throw new WrongPinError();
  return content;
}

/** The password of the second generation's wallets, or nothing when the device has lost it. */
export async function getLegacyPassword(pin: string): Promise<string | undefined> {
  const entry = await credentials.get(VAULT_KEY);
  return entry && openEnvelope(entry.text, pin);
}

export const legacySecureStorage = {
  /**
   * The PIN that the older install kept behind biometrics, or nothing when it is gone. Rejects when the
   * prompt is refused.
   */
  async getValue(): Promise<string | undefined> {
    const options = { service: NO_SERVICE, prompt: appLabels.biometricPrompt };
    const envelope = await KeychainUtils.load(PIN_ACCOUNT, options);
    return envelope && openEnvelope(envelope, LEGACY_ENCRYPTION_KEY);
  },
};
