import { InvalidSecretError } from '../errors';
import type { RandomBytes } from '../ports';

const WORD_COUNT = 2048;

/** The words in lower case, parted by single blanks. Copied texts may hold letters that nobody sees. */
export function normalizePhrase(text: string): string {
  const words = text
    .normalize('NFKD')
    .replace(/\p{Cf}/gu, ' ')
    .trim();
  return words.toLowerCase().split(/\s+/).join(' ');
}

/** Refuses a phrase with an unknown word, a wrong number of words or a wrong checksum. */
export async function requirePhrase(text: string): Promise<string> {
  const phrase = normalizePhrase(text);
  const { Mnemonic } = await import('ethers');
  if (!Mnemonic.isValidMnemonic(phrase)) {
    throw new InvalidSecretError('This is not a valid recovery phrase');
  }
  return phrase;
}

/** The first four letters tell each word of the list from all others: some people note only these. */
const TELLING_LETTERS = 4;

/** The first word that no phrase has: its place, and the word that was probably meant. */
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
