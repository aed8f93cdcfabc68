import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';

const PRODUCTS = [
  { id: 'garden', type: 'dapp', name: 'Garden Exchange', verified_level: 'partner' },
  { id: 'burrow', type: 'dapp', name: 'Burrow Lending', verified_level: 'community' },
  { id: 'flight', type: 'game', name: 'Flight School', verified_level: 'unknown' },
];

const BANNERS = [
  { id: 'safety', name: 'Keep your phrase offline', text: 'Five habits of careful owners' },
  { id: 'garden', name: 'Swap in the garden', text: 'No fee until the end of the month' },
];

const WIDGETS = 'portfolio-banners';

/** The discovery center: dApps for the browser's home and banners for the portfolio. */
export const discoveryRoutes: Routes = {
  'GET /discovery-center/public/layouts/active/widgets': () =>
    json(toPage([{ id: WIDGETS, item_type: 'banner' }])),

  'GET /discovery-center/public/widgets/:id': ({ origin }, { id }) => {
    if (id !== WIDGETS) throw new Refusal(404, `No widgets ${id}`);
    return json(
      toPage(
        BANNERS.map((banner, index) => ({
          item_id: banner.id,
          item_index: index,
          launch_url: `${origin}/pages/${banner.id}`,
          name: banner.name,
          sub_name: null,
          logo_url: `${origin}/images/banners/${banner.id}-logo.png`,
          background_url: `${origin}/images/banners/${banner.id}.png`,
          extra_info: { description: banner.text, product_type: 'dapp' },
        })),
      ),
    );
  },

  'GET /discovery-center/public/products': ({ origin, query }) => {
    const size = Number(query.get('ps') ?? PRODUCTS.length);
    const products = PRODUCTS.slice(0, size).map(product => ({
      ...product,
      social_platforms: [],
      launch_url: `${origin}/pages/${product.id}`,
      logo_url: `${origin}/images/products/${product.id}.png`,
    }));
    return json(toPage(products, PRODUCTS.length));
  },
};

function toPage(items: readonly unknown[], total = items.length) {
  return { result: { items, paging: { total, page: 1, size: items.length } } };
}
