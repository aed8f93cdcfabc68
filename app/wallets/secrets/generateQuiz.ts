import { drawBelow } from './drawBelow';

/** Words of the BIP-39 list, for a phrase that repeats its own too often. */
const SPARE_WORDS =
  'anchor bronze cactus dolphin engine fabric garden harvest island jungle kitten lemon';

function shuffle(words: string[]): string[] {
  const shuffled = [...words];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const [word] = shuffled.splice(drawBelow(last + 1), 1);
    if (word) shuffled.push(word);
  }
  return shuffled;
}

/** The asked word of a phrase among others, all different and in random order. */
export function generateQuiz(words: string[], asked: number, count: number): string[] {
  const word = words[asked];
  if (!word) throw new RangeError('The phrase has no such word');
  const offer = new Set([word, ...shuffle(words), ...shuffle(SPARE_WORDS.split(' '))]);
  return shuffle([...offer].slice(0, count));
}
