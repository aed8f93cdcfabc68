/*
 * Checks which home tabs remain for each kind of account and each set of hidden tabs.
 */
import { BottomTab } from 'app/core/settings/BottomTab';
import { selectHomeTabs } from './homeTabs';

/**
 * In display order, because `toEqual` compares arrays by position: swapping two entries of
 * `homeTabs` fails the first case.
 */
const ALL = ['Portfolio', 'Discovery', 'Browser', 'RovudAvevov', 'Activity', 'Notifications'];

test.each([
  ['a wallet account', false, [], ALL],
  ['tabs that the server hides', false, [BottomTab.Browser], ALL.filter(tab => tab !== 'Browser')],
  ['a watched account', true, [], ['Portfolio', 'Activity']],
  ['a watched account with one tab hidden', true, [BottomTab.Activity], ['Portfolio']],
  ['both tabs hidden', true, [BottomTab.Activity, BottomTab.Portfolio], ['Portfolio']],
])('home tabs of %s', (_what, isViewOnly, hidden, tabs) => {
  expect(selectHomeTabs(isViewOnly, hidden)).toEqual(tabs);
});
