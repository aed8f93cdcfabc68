import { storage } from '../browser/storage';
import { confirmOwner } from './confirmOwner';
import { getSimulatedSensor } from './simulatedSensor';
import type { Credential, CredentialPrompt, Credentials } from './types';

interface StoredCredential extends Credential {
  prompt?: CredentialPrompt;
}

const keyOf = (service: string) => `credential:${service}`;

// Not for real funds: browsers have no secure store, so these entries are unprotected in the browser's storage. This
// build is for development and demos.
export const credentials: Credentials = {
  async get(service, options) {
    const text = storage.getItem(keyOf(service));
    if (text === null) return undefined;
    const { prompt, ...credential } = JSON.parse(text) as StoredCredential;
    if (prompt) await confirmOwner(options?.prompt ?? prompt);
    return credential;
  },
  async has(service) {
    return storage.getItem(keyOf(service)) !== null;
  },
  async set(service, { account, text }, options) {
    const stored: StoredCredential = { account, text, prompt: options?.prompt };
    storage.setItem(keyOf(service), JSON.stringify(stored));
  },
  async remove(service) {
    storage.removeItem(keyOf(service));
  },
  async getBiometryType() {
    return getSimulatedSensor().biometryType ?? undefined;
  },
  canAskForEither: () => true,
};
