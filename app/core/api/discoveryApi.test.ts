/*
 * Runs three discovery endpoints on made-up answers and checks what is left of them: the order,
 * the dropped members and the failures. The helpers build a valid item, and `more` spoils single
 * fields, so a missing item points to the field that was changed.
 */
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { discoveryApi } from './discoveryApi';

const { listProducts, portfolioBannerWidgetData, widgetSearch } = discoveryApi.endpoints;
/**
 * The query sends two requests, for the layouts and then for the cards, and this body answers
 * both.
 */
const read = (items: object[]) =>
  readAnswer(portfolioBannerWidgetData.initiate(), { result: { items } });

/** Serves both as the layout and as a card in it. */
const card = (item_index: number, more = {}) => ({
  id: 'layout',
  item_type: 'banner',
  item_id: `${item_index}`,
  item_index,
  launch_url: 'https://garden.example/swap',
  ...more,
});

test('the cards are sorted by their index, and only an invalid card is dropped', async () => {
  const extra_info = { product_type: 'game' };
  const { items } = await read([
    card(3),
    card(1, { launch_url: 'kestrel:swap?', name: null, sub_name: 'Swap', extra_info }),
    card(2, { logo_url: 7 }),
  ]);
  // `toMatchObject` ignores further fields but not further members, so this also proves that card
  // 2, whose logo is a number, is gone.
  expect(items).toMatchObject([
    { id: '1', title: '', description: '', categories: ['game'] },
    { id: '3', hostName: 'garden.example', categories: [] },
  ]);
});

const found = (id: string, more = {}) => ({
  id,
  name: 'Garden',
  type: 'dapp',
  logo_url: 'https://garden.example/icon.png',
  launch_url: 'https://garden.example',
  ...more,
});

// Site 2 has no web URL and `null` is no object. Site 4 has an unknown level, which empties
// `others`, and `tokens` isn't a list, so both kinds disappear.
test.each([
  [
    'sites by kind in the server’s order, without invalid sites and empty kinds',
    {
      games: [found('1', { type: 'game' })],
      dapps: [found('2', { launch_url: 'javascript:alert(1)' }), null, found('3')],
      others: [found('4', { verified_level: 'best' })],
      tokens: 'none',
    },
    [
      ['games', '1'],
      ['dapps', '3'],
    ],
  ],
  ['nothing', undefined, []],
])('a search finds %s', async (_what, items, expected) => {
  const sections = await readAnswer(widgetSearch.initiate({ q: 'gard' }), { result: { items } });
  expect(sections.map(({ title, data }) => [title, ...data.map(({ id }) => id)])).toEqual(expected);
});

test('only dApps and games with a URL are products, and a response without a list of them is an error', async () => {
  const product = (id: string, more = {}) => ({ ...found(id), social_platforms: [], ...more });
  const readProducts = (items: unknown) =>
    readAnswer(listProducts.initiate({ ps: 100 }), { result: { items } });
  // Product 3 stays although `best` is no known level, because products take any text there,
  // unlike search results.
  const { items } = await readProducts([
    product('1', { type: 'nft' }),
    product('2', { launch_url: 'garden' }),
    found('without platforms'),
    product('3', { name: null, logo_url: null, verified_level: 'best' }),
  ]);
  expect(items.map(({ id }) => id)).toEqual(['3']);
  // An object with the key 0 isn't a list, and it must fail instead of passing for an empty page.
  await expect(readProducts({ 0: product('1') })).rejects.toMatchObject({ name: 'ZodError' });
});
