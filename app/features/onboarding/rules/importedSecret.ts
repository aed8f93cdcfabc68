import { isValidPrivateKey, requirePhrase } from 'kits/wallet';

export type SecretKind = 'seedPhrase' | 'privateKey';

/** What is checked and handed on. Blanks inside the text stay as they are. */
export const normalizeSecret = (text: string): string => text.toLowerCase().trim();

/** What a normalised text is, or nothing when it opens no wallet. */
export async function identifySecret(secret: string): Promise<SecretKind | undefined> {
  if (isValidPrivateKey(secret)) return 'privateKey';
  const phrase = await requirePhrase(secret).catch(() => undefined);
  // What comes back has single blanks between its words, and so must what was typed.
  return phrase === secret ? 'seedPhrase' : undefined;
}
