/*
 * Checks how the news endpoints turn server answers into the app's own shape. `readAnswer` runs a
 * request against a given answer, so the schema and the renaming of fields are tested together.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { notificationsApi } from './notificationsApi';

const { getNotifications, getNotificationDetails } = notificationsApi.endpoints;

const story = { id: '1', title: 'News', trigger_time_utc: 5 };
const paging = { total: 2, page: 1, size: 10 };

test('leaves out an invalid item, and keeps the others', async () => {
  // The second item is invalid because its ID is a number. `total` stays 2, since the paging is
  // passed on as the server sent it.
  const answer = { data: { items: [story, { ...story, id: 2 }], paging } };
  const { pages } = await readAnswer(getNotifications.initiate('0xa'), answer);
  expect(pages).toEqual([
    { items: [{ id: '1', title: 'News', description: '', triggerTimeUtc: 5 }], paging },
  ]);
});

test.each([
  ['news without paging', getNotifications.initiate('0xa'), { data: { items: [story] } }],
  ['details without a text', getNotificationDetails.initiate('1'), { data: story }],
])('%s are refused', async (_what, request, answer) => {
  await expect(readAnswer<unknown>(request, answer)).rejects.toMatchObject({ name: 'ZodError' });
});

test('a button needs its label and its link', async () => {
  const button = { label: 'Read', callback_url: 'https://a.example' };
  const details = {
    ...story,
    description: '',
    content: 'Text',
    primary_btn: { ...button, label: '' },
    secondary_btn: button,
  };
  const read = await readAnswer(getNotificationDetails.initiate('1'), { data: details });
  expect([read.primaryBtn, read.secondaryBtn]).toEqual([
    undefined,
    { label: 'Read', callbackUrl: 'https://a.example' },
  ]);
});
