/*
 * Checks quizzes and PINs over many draws, since a single draw could pass by chance.
 */
import { generateQuiz, generateRandomPassword } from './randomDraws';

const REPEATING = 'test test test test test test test test test test test junk'.split(' ');
const VARIED = 'legal winner thank year wave sausage worth useful'.split(' ');

test.each([
  ['of a common phrase', VARIED, 2],
  ['of a phrase with only two different words', REPEATING, 11],
])('a quiz %s offers the asked word among different ones', (_which, words, asked) => {
  const offers = Array.from({ length: 100 }, () => generateQuiz(words, asked, 4));
  for (const offer of offers) {
    expect(new Set(offer).size).toBe(4);
    expect(offer).toContain(words[asked]);
  }
  const places = new Set(offers.map(offer => offer.indexOf(words[asked] ?? '')));
  // With an even shuffle, the chance that 100 offers miss one of the four places is about 4 ×
  // 0.75^100, far below one in a billion.
  expect(places.size).toBe(4);
});

test('a random PIN has six digits and no leading zero', () => {
  const pins = Array.from({ length: 200 }, () => generateRandomPassword(6));
  for (const pin of pins) expect(pin).toMatch(/^[1-9]\d{5}$/);
  // Not exactly 200: two of 900,000 possible PINs can be equal by chance.
  expect(new Set(pins).size).toBeGreaterThan(190);
});
