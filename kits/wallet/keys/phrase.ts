import { InvalidSecretError } from '../errors';
import type { RandomBytes } from '../ports';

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

/** The place of the first word that no phrase has, or -1. */
export async function findUnknownWord(words: string[]): Promise<number> {
  const { LangEn } = await import('ethers');
  return words.findIndex(word => LangEn.wordlist().getWordIndex(word) < 0);
}

/** A new phrase: 128 bits of entropy give 12 words. */
export async function createPhrase(
  randomBytes: RandomBytes,
  strengthBits: number,
): Promise<string> {
  const { Mnemonic } = await import('ethers');
  return Mnemonic.entropyToPhrase(randomBytes(strengthBits / 8));
}
