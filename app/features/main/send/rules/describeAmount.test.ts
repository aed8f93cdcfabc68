/*
 * Checks the wording for each standard. The ID is left out only if the name already ends with "#"
 * and exactly that ID, so "Odd Bird #17" still gets its "#7".
 */
import { describeAmount } from './describeAmount';

test.each([
  ['erc20', 'Meadow', '', '1,234.5 MDW'],
  ['erc721', 'Odd Bird', '7', 'Odd Bird #7'],
  ['erc721', 'Odd Bird #7', '7', 'Odd Bird #7'],
  ['erc721', 'Odd Bird #17', '7', 'Odd Bird #17 #7'],
  ['erc721', `Odd Bird ${'\u2800'.repeat(500)}#7`, '7', 'Odd Bird #7'],
  ['erc1155', 'Bead', '1234567890123', '1,234.5 × Bead #12345678···0123'],
] as const)(
  'describes an %s named "%s" with the ID "%s" as "%s"',
  (standard, name, itemId, said) => {
    expect(describeAmount({ standard, name, itemId, symbol: 'MDW' }, '1234.5')).toBe(said);
  },
);
