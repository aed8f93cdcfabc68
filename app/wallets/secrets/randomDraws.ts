import { random } from 'app/platform/random';

const RANGE = 2 ** 32;

/** Words of the BIP-39 list, for a quiz on a phrase that has too few different words. */
const SPARE_WORDS =
  'anchor bronze cactus dolphin engine fabric garden harvest island jungle kitten lemon';

/** A cryptographically random integer from 0 up to but not including the limit. All are equally likely. */
function drawBelow(limit: number): number {
  const fair = RANGE - (RANGE % limit);
  while (true) {
    const drawn = new DataView(random.getBytes(4).buffer).getUint32(0);
    if (drawn < fair) return drawn % limit;
  }
}

/** A random PIN: decimal digits, the first not 0. */
export function generateRandomPassword(length: number): string {
  const rest = Array.from({ length: length - 1 }, () => drawBelow(10));
  return [1 + drawBelow(9), ...rest].join('');
}

function shuffle(words: string[]): string[] {
  const shuffled = [...words];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const [word] = shuffled.splice(drawBelow(last + 1), 1);
    if (word) shuffled.push(word);
  }
  return shuffled;
}

/** Returns different words in random order, with the right answer `words[asked]` among them. */
export function generateQuiz(words: string[], asked: number, count: number): string[] {
  const word = words[asked];
  if (!word) throw new RangeError('The phrase has no such word');
  const offer = new Set([word, ...shuffle(words), ...shuffle(SPARE_WORDS.split(' '))]);
  return shuffle([...offer].slice(0, count));
}
