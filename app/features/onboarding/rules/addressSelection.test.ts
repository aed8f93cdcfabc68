/*
 * Checks how found addresses are grouped by balance and how a selection grows, shrinks and becomes
 * accounts, all on one list of four.
 */
import {
  groupAddresses,
  selectAddresses,
  toDefaultAccounts,
  toggleAddress,
  unselectAddresses,
} from './addressSelection';

const found = ['0.0', '1.5', '0', '0.000000000000000001'].map((balance, index) => ({
  address: `0x${index}`,
  balance,
  index,
}));

// '0' stands for an unread balance, while '0.0' was read and is empty.
test('separates addresses with any balance, however small, from empty and unread ones', () => {
  const { active, unread, inactive } = groupAddresses(found, new Set(['0x3']));
  expect(active.map(({ index, selected }) => [index, selected])).toEqual([
    [1, false],
    [3, true],
  ]);
  expect(inactive.map(({ index }) => index)).toEqual([0]);
  expect(unread.map(({ index }) => index)).toEqual([2]);
});

test('keeps the order of selection, but returns the accounts in the order of the phrase', () => {
  const chosen = toggleAddress(toggleAddress(new Set(['0x1']), '0x3'), '0x2');
  expect([...chosen]).toEqual(['0x1', '0x3', '0x2']);
  expect(toDefaultAccounts(found, chosen).map(({ index }) => index)).toEqual([1, 2, 3]);
  // '0x2' is chosen already, so adding both and removing both takes it out too.
  const others = ['0x0', '0x2'];
  expect([...unselectAddresses(selectAddresses(chosen, others), others)]).toEqual(['0x1', '0x3']);
});
