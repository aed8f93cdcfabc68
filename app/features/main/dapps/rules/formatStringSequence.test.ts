/*
 * Checks how names are joined, including an empty list and an empty first name, which leaves no
 * comma behind.
 */
import { formatStringSequence } from './formatStringSequence';

test.each([
  [[], ''],
  [['Kestrel'], 'Kestrel'],
  [['Kestrel', 'Base'], 'Kestrel and Base'],
  [['Kestrel', 'Ethereum', 'Base'], 'Kestrel, Ethereum and Base'],
  [['', 'Ethereum', 'Base'], 'Ethereum and Base'],
])('%j reads "%s"', (names, text) => {
  expect(formatStringSequence(names)).toBe(text);
});
