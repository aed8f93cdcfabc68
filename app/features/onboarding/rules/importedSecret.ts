import appLabels from 'app/design-system/labels/appLabels';
import { findUnknownWord, isValidPrivateKey, normalizePhrase, requirePhrase } from 'kits/wallet';

const { formatString, secretFaults } = appLabels;

export type SecretKind = 'seedPhrase' | 'privateKey';

const PHRASE_LENGTHS = [12, 15, 18, 21, 24];
const KEY_BEGINNING = /^(0x?)?[0-9a-f]{0,64}$/;

/**
 * What is checked and handed on: a phrase as words with a blank between them, however its list was written
 * or numbered, and a key in one piece.
 */
export function normalizeSecret(text: string): string {
  const parts = normalizePhrase(text.replace(/[\p{P}\p{S}]/gu, ' ')).split(' ');
  const key = parts.join('');
  return isValidPrivateKey(key) ? key : parts.filter(part => !/^\d\d?$/.test(part)).join(' ');
}

/** What a normalised text is, or nothing when it opens no wallet. */
export async function identifySecret(secret: string): Promise<SecretKind | undefined> {
  if (isValidPrivateKey(secret)) return 'privateKey';
  return requirePhrase(secret).then(
    () => 'seedPhrase',
    () => undefined,
  );
}

/**
 * What is wrong with a text, in words. Until it is finished, only what no further letter could mend
 * counts.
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
