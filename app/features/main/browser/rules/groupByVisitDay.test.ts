/*
 * Checks the titles, order and contents of the day groups, with a fixed `now` instead of the
 * clock.
 */
import { groupByVisitDay } from './groupByVisitDay';
import type { WebMetadata } from './siteRecords';

/**
 * `month` counts from 1. Noon in local time keeps each visit well inside its day.
 */
const visit = (id: string, month: number, day: number) =>
  ({ id, latestVisitTime: new Date(2024, month - 1, day, 12).getTime() }) as WebMetadata;

test('sites are grouped by day, and the days are in the order of their first site', () => {
  const sites = [visit('a', 3, 5), visit('b', 3, 4), visit('c', 3, 5), visit('d', 2, 20)];
  // `e` comes after `d` but joins the earlier group of `b`.
  const days = groupByVisitDay([...sites, visit('e', 3, 4)], new Date(2024, 2, 5, 23).getTime());
  expect(days.map(({ title, data }) => [title, data.map(({ id }) => id).join('')])).toEqual([
    ['Today', 'ac'],
    ['Mar 04, 2024', 'be'],
    ['Feb 20, 2024', 'd'],
  ]);
});
