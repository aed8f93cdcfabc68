/*
 * Runs `listHomeTabs` over a table of account kind, hidden tabs and expected tabs; `toEqual`
 * compares by position, so the order counts too.
 */
import { listHomeTabs } from './homeTabs';

const ALL = ['Portfolio', 'Discovery', 'Browser', 'RovudAvevov', 'Activity', 'Notifications'];

// In the last row the filter leaves nothing, so the fallback brings `Portfolio` back.
test.each([
  ['a wallet account', false, [], ALL],
  [
    'a wallet account with one tab hidden',
    false,
    ['Browser'],
    ALL.filter(tab => tab !== 'Browser'),
  ],
  ['a watch-only account', true, [], ['Portfolio', 'Activity']],
  ['a watch-only account with one tab hidden', true, ['Activity'], ['Portfolio']],
  ['a watch-only account with both tabs hidden', true, ['Activity', 'Portfolio'], ['Portfolio']],
])('lists the home tabs of %s', (_what, isViewOnly, hidden, tabs) => {
  expect(listHomeTabs(isViewOnly, hidden)).toEqual(tabs);
});
