import { readAnswer } from 'app/shell/store/openTestStore';
import { discoveryApi } from './discoveryApi';

const { portfolioBannerWidgetData } = discoveryApi.endpoints;
const read = (items: object[]) =>
  readAnswer(portfolioBannerWidgetData.initiate(), { result: { items } });

/** Both as the layout and as one of the cards in it. */
const card = (item_index: number, more = {}) => ({
  id: 'layout',
  item_type: 'banner',
  item_id: `${item_index}`,
  item_index,
  launch_url: 'https://garden.example/swap',
  ...more,
});

test('the cards come in their order, and a bad one costs only itself', async () => {
  const extra_info = { product_type: 'game' };
  const { items } = await read([
    card(3),
    card(1, { launch_url: 'kestrel:swap?', name: null, sub_name: 'Swap', extra_info }),
    card(2, { logo_url: 7 }),
  ]);
  expect(items).toMatchObject([
    { id: '1', title: '', description: '', categories: ['game'] },
    { id: '3', hostName: 'garden.example', categories: [] },
  ]);
});
