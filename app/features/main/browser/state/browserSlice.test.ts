/*
 * Feeds the browser reducer short sequences of actions and checks the order, limits and size of
 * the stored lists, and when a page counts as displayed. Jest's fake clock gives each action its
 * own time, because order and removal depend on timestamps. The later steps of a test often start
 * from the state that an earlier `run` returned, so one full list can serve several checks.
 */
import type { SiteReport } from '../rules/siteRecords';
import { browserActions, browserReducer } from './browserSlice';

const account = '0xa';
const { addBookmark, upsertAccountHistory, updateAccountHistory, updateMetadata, removeBookmark } =
  browserActions;

type Action = Parameters<typeof browserReducer>[1];
type State = ReturnType<typeof browserReducer>;

/** One action after the other, a second apart. */
function run(actions: (() => Action)[], start?: State): State {
  // Actions come as functions because their creators read the clock. Each is called after the
  // clock has moved, so two actions never share a timestamp.
  return actions.reduce<State>(
    (state, act) => {
      jest.advanceTimersByTime(1000);
      return browserReducer(state, act());
    },
    start ?? browserReducer(undefined, { type: 'start' }),
  );
}

const site = (name: string): SiteReport => {
  const url = `https://${name}.example/`;
  return { id: url, url };
};
const names = (list: 'bookmarks' | 'histories', state: State) =>
  state[list].entities[account]?.data.map(({ hostName }) => hostName.replace('.example', ''));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a site that is bookmarked again keeps its place and the day it was added', () => {
  const again = { ...site('www.a'), name: 'A' };
  // The three actions are stamped at 1, 2 and 3 seconds. The record of `a` keeps its `createdAt`
  // of 1 second and gets an `updatedAt` of 3, hence the 2000 ms below.
  const state = run([
    () => addBookmark({ account, data: site('a') }),
    () => addBookmark({ account, data: site('b') }),
    () => addBookmark({ account, data: again }),
  ]);
  expect(names('bookmarks', state)).toEqual(['b', 'a']);
  const marked = state.bookmarks.entities[account]?.data[1];
  expect(marked).toMatchObject({ id: 'https://a.example', url: again.url, name: 'A' });
  expect(marked && marked.updatedAt - marked.createdAt).toBe(2000);

  const unmark = () => removeBookmark({ account, removeId: 'https://www.a.example/' });
  expect(names('bookmarks', run([unmark], state))).toEqual(['b']);
});

test('a full history drops the site that was added first, even if it was just visited', () => {
  const visit = (name: string) => () => upsertAccountHistory({ account, data: site(name) });
  // The sites s0 to s49 fill all 50 places. The second visit to s0 moves it to the front without
  // adding a record.
  const full = run([...Array.from({ length: 50 }, (_, index) => visit(`s${index}`)), visit('s0')]);
  expect(names('histories', full)?.slice(0, 2)).toEqual(['s0', 's49']);

  // Although s0 is in front, its `createdAt` is the earliest, so it makes room and s49 follows the
  // new site.
  const next = names('histories', run([visit('new')], full));
  expect(next?.slice(0, 2)).toEqual(['new', 's49']);
  expect(next).toHaveLength(50);
  const unknown = () => updateAccountHistory({ account, data: site('unknown') });
  // `toBe` compares references: an update for a site that isn't in the history must return the
  // very same state.
  expect(run([unknown], full)).toBe(full);
});

test('a full cache drops the site whose data was updated longest ago', () => {
  const tell = (name: string) => () => updateMetadata(site(name));
  // The second report renews s0, which leaves s1 with the oldest `updatedAt`.
  const full = run([...Array.from({ length: 100 }, (_, index) => tell(`s${index}`)), tell('s0')]);
  const { ids } = run([tell('new')], full).metadata;
  expect(ids).toHaveLength(100);
  expect(ids).toEqual(expect.arrayContaining(['https://s0.example', 'https://new.example']));
  expect(ids).not.toContain('https://s1.example');
});

test('a page that visits many long URLs leaves room for other stored data', () => {
  // With limits on the number of records alone, 50 visits and 100 metadata records with two URLs
  // of about 8,000 characters each could reach 2.4 million characters.
  const visits = Array.from({ length: 100 }, (_, index) => {
    const url = `https://s${index}.example/${'x'.repeat(8000)}`;
    const data = { id: url, url, logoUrl: url };
    return [() => upsertAccountHistory({ account, data }), () => updateMetadata(data)];
  });
  const before = [site('a'), site('b')].map(data => () => addBookmark({ account, data }));
  const state = run([...before, ...visits.flat()]);
  // Android reads no stored entry above 2 MB.
  expect(JSON.stringify(state).length).toBeLessThan(1_000_000);
  expect(names('histories', state)?.[0]).toBe('s99');
  // Both lists are cut from their oldest end, so the site visited last is still found in both.
  expect(state.metadata.ids).toContain(state.histories.entities[account]?.data[0]?.id);
  expect(names('bookmarks', state)).toEqual(['b', 'a']);
});

test("an invalid name or icon doesn't change the record of a site, and a long name is cut", () => {
  const known = run([() => updateMetadata({ ...site('a'), name: 'A' })]);
  // The same reference also means that a refused report doesn't renew `updatedAt`.
  for (const lie of [{ name: { a: 1 } }, { logoUrl: 7 }, { logoUrl: 'x'.repeat(100_000) }]) {
    const told = { ...site('a'), ...lie } as SiteReport;
    expect(run([() => updateMetadata(told)], known)).toBe(known);
  }
  const long = run([() => updateMetadata({ ...site('a'), name: 'A'.repeat(100_000) })], known);
  expect(long.metadata.entities['https://a.example']?.name).toHaveLength(300);
  // The character that reverses the direction of text is removed, and the two line breaks become
  // one space.
  const odd = run([() => updateMetadata({ ...site('a'), name: '\u202eknaB\n\nVerified' })]);
  expect(odd.metadata.entities['https://a.example']?.name).toBe('knaB Verified');
});

test("a page that has only started to load another site doesn't count as displayed", () => {
  const tell = (url: string, loading: boolean, previousUrl?: string) => () => {
    const page = { tabId: 'tab', url, loading, title: '', canGoBack: false, canGoForward: false };
    return browserActions.setNavigateState({ ...page, previousUrl });
  };
  const isDisplayed = (...actions: (() => Action)[]) =>
    run(actions).navigateState.entities.tab?.isDisplayed;
  const bank = tell('https://bank.example/', false);
  expect(isDisplayed(bank)).toBe(true);
  // Loading another page of the same site keeps the site displayed.
  expect(isDisplayed(bank, tell('https://bank.example/next', true))).toBe(true);
  const toThief = tell('https://thief.example/', true);
  expect(isDisplayed(bank, toThief)).toBe(false);
  // The thief's page never finishes loading, and starts to load the bank's page meanwhile.
  expect(isDisplayed(bank, toThief, tell('https://bank.example/', true))).toBe(false);
  // The bank's page has failed to load, and loads again. Until it has, the web view still has the thief's page.
  const failed = tell('https://bank.example:80/', false, 'https://thief.example/');
  // The retry is reported twice, so that a repeated loading report can't turn the page into a
  // displayed one either.
  const retry = tell('https://bank.example:80/', true);
  expect(isDisplayed(toThief, failed, retry, retry)).toBe(false);
});
