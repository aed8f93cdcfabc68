const WORD = /^0x(?=[\da-f]{64}$)(?!00)((?:..)*?)(?:00)*$/i;

/** Old tokens tell their name and symbol in a single word of 32 bytes, filled up with zeros. */
export function readShortText(answer: unknown): string | undefined {
  const [, letters] = WORD.exec(String(answer)) ?? [];
  const bytes = letters?.match(/../g)?.map(byte => Number.parseInt(byte, 16));
  return bytes && new TextDecoder().decode(Uint8Array.from(bytes));
}
