import { InvalidSecretError } from '../errors';
import type { RandomBytes } from '../ports';

const WORD_COUNT = 2048;

/** The words in lower case, separated by single spaces. Copied text may contain invisible characters. */
export function normalizePhrase(text: string): string {
  const words = text
    .normalize('NFKD')
    .replace(/\p{Cf}/gu, ' ')
    .trim();
  return words.toLowerCase().split(/\s+/).join(' ');
}

/** Returns the normalized phrase. Rejects an unknown word, a wrong number of words and a wrong checksum. */
export async function requirePhrase(text: string): Promise<string> {
  const phrase = normalizePhrase(text);
  const { Mnemonic } = await import('ethers');
  if (!Mnemonic.isValidMnemonic(phrase)) {
    throw new InvalidSecretError('This is not a valid recovery phrase');
  }
  return phrase;
}

/** The first four letters identify each word of the BIP-39 list. Some people write down only these. */
const TELLING_LETTERS = 4;

/** The first word that isn't in the BIP-39 list: its index, and the listed word with the same first letters, if any. */
export async function findUnknownWord(
  words: string[],
): Promise<{ index: number; meant?: string } | undefined> {
  const { LangEn } = await import('ethers');
  const list = LangEn.wordlist();
  const index = words.findIndex(word => list.getWordIndex(word) < 0);
  const beginning = words[index]?.slice(0, TELLING_LETTERS);
  if (beginning === undefined) return undefined;
  const known = Array.from({ length: WORD_COUNT }, (_, place) => list.getWord(place));
  return { index, meant: known.find(word => word.slice(0, TELLING_LETTERS) === beginning) };
}

/** A new phrase: 128 bits of entropy give 12 words. */
export async function createPhrase(
  randomBytes: RandomBytes,
  strengthBits: number,
): Promise<string> {
  const { Mnemonic } = await import('ethers');
  return Mnemonic.entropyToPhrase(randomBytes(strengthBits / 8));
}
