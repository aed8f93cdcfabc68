import { appendToAmount, appendToPin } from './editAmount';

const type = (append: typeof appendToAmount, start: string, keys: string) =>
  [...keys].reduce(append, start);

test.each([
  ['no zeros before a number', '', '007', '7'],
  ['a zero before the point', '', '0.5', '0.5'],
  ['one point', '', '0.5.2', '0.52'],
  ['a point alone', '', '.', '.'],
  ['zeros behind the point', '', '10.00', '10.00'],
  ['at most 16 characters', '123456789012345', '678', '1234567890123456'],
  ['a longer amount, set by the screen, as it is', '12345678901234567', '8', '12345678901234567'],
])('an amount has %s', (_why, start, keys, amount) => {
  expect(type(appendToAmount, start, keys)).toBe(amount);
});

test('a PIN keeps its leading zeros', () => {
  expect(type(appendToPin, '', '001')).toBe('001');
});
