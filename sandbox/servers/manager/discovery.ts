import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { isNamed, SITES, type Site, toPagePath, toSiteUrl } from '../sites/sites.ts';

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
    const size = Number(query.get('ps') ?? SITES.length);
    const products = SITES.slice(0, size).map(site => ({
      ...toProduct(origin, site),
      social_platforms: [],
    }));
    return json(toPage(products, SITES.length));
  },

  'GET /discovery-center/public/generics/search': ({ origin, query }) => {
    const text = query.get('q') ?? '';
    const find = (type: string) =>
      SITES.filter(site => site.type === type && isNamed(site.title, text)).map(site =>
        toProduct(origin, site),
      );
    const collections = listCollections(origin).filter(({ name }) => isNamed(name, text));
    const items = { dapps: find('dapp'), games: find('game'), collections };
    return json({ result: { items } });
  },
};

const toProduct = (origin: string, { name, title, type, level }: Site) => ({
  id: name,
  type,
  name: title,
  launch_url: toSiteUrl(origin, name),
  logo_url: `${toSiteUrl(origin, name)}icon.svg`,
  verified_level: level,
});

/** Search results for collections: the pages of the marketplace site. */
function listCollections(origin: string) {
  const market = SITES.find(({ name }) => name === 'bazaar');
  if (!market) return [];
  const product = toProduct(origin, market);
  return market.pages.map(page => ({
    ...product,
    id: page,
    type: 'collection_item',
    name: page,
    launch_url: new URL(toPagePath(page), product.launch_url).href,
  }));
}

function toPage(items: readonly unknown[], total = items.length) {
  return { result: { items, paging: { total, page: 1, size: items.length } } };
}
