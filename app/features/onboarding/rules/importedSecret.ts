import appLabels from 'app/design-system/labels/appLabels';
import { findUnknownWord, isValidPrivateKey, normalizePhrase, requirePhrase } from 'kits/wallet';

const { formatString, secretFaults } = appLabels;

export type SecretKind = 'seedPhrase' | 'privateKey';

const PHRASE_LENGTHS = [12, 15, 18, 21, 24];
const KEY_BEGINNING = /^(0x?)?[0-9a-f]{0,64}$/;

/**
 * Removes what isn't part of the secret. "1. Test, 2. Junk" becomes "test junk", and a private key loses its spaces.
 */
export function normalizeSecret(text: string): string {
  const parts = normalizePhrase(text.replace(/[\p{P}\p{S}]/gu, ' ')).split(' ');
  const key = parts.join('');
  return isValidPrivateKey(key) ? key : parts.filter(part => !/^\d\d?$/.test(part)).join(' ');
}

/**
 * Expects a text from `normalizeSecret`. Returns `undefined` if it is neither a valid phrase nor a valid private key.
 */
export async function identifySecret(secret: string): Promise<SecretKind | undefined> {
  if (isValidPrivateKey(secret)) return 'privateKey';
  return requirePhrase(secret).then(
    () => 'seedPhrase',
    () => undefined,
  );
}

/**
 * Returns a message for the user if the text is invalid. Until `isFinished`, it ignores faults that further typing can
 * still fix.
 */
export async function findSecretFault(
  text: string,
  kind: SecretKind,
  isFinished: boolean,
): Promise<string | undefined> {
  const secret = normalizeSecret(text);
  const actual = await identifySecret(secret);
  if (secret === '' || actual === kind) return undefined;
  if (actual)
    return actual === 'privateKey' ? secretFaults.isPrivateKey : secretFaults.isSeedPhrase;
  if (kind === 'seedPhrase') return findPhraseFault(text, isFinished);
  const isBeginning = KEY_BEGINNING.test(secret.replaceAll(' ', ''));
  return isFinished || !isBeginning ? secretFaults.keyForm : undefined;
}

async function findPhraseFault(text: string, isFinished: boolean): Promise<string | undefined> {
  const words = normalizeSecret(text).split(' ');
  const isLastFinished = isFinished || /[\s\p{P}\p{S}]$/u.test(text);
  const unknown = await findUnknownWord(isLastFinished ? words : words.slice(0, -1));
  if (unknown) {
    const { index, meant } = unknown;
    return meant
      ? formatString(secretFaults.similarWord, index + 1, meant)
      : formatString(secretFaults.unknownWord, index + 1);
  }
  if (!isFinished && words.length <= Math.max(...PHRASE_LENGTHS)) return undefined;
  return PHRASE_LENGTHS.includes(words.length)
    ? secretFaults.wordOrder
    : formatString(secretFaults.wordCount, words.length);
}
