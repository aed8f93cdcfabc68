import { listHomeTabs } from './homeTabs';

const ALL = ['Portfolio', 'Discovery', 'Browser', 'RovudAvevov', 'Activity', 'Notifications'];

test.each([
  ['a wallet account', false, [], ALL],
  ['tabs that the server hides', false, ['Browser'], ALL.filter(tab => tab !== 'Browser')],
  ['a watched account', true, [], ['Portfolio', 'Activity']],
  ['a watched account with one tab hidden', true, ['Activity'], ['Portfolio']],
  ['both tabs hidden', true, ['Activity', 'Portfolio'], ['Portfolio']],
])('home tabs of %s', (_what, isViewOnly, hidden, tabs) => {
  expect(listHomeTabs(isViewOnly, hidden)).toEqual(tabs);
});
