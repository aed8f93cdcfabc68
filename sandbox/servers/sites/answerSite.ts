import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import pageScripts from '../../../app/features/main/browser/injected/pageScripts.json' with {
  type: 'json',
};
import { type Answer, html, Refusal, redirect, type SandboxRequest } from '../../http/answers.ts';
import { createRouter } from '../../http/routes.ts';
import { drawBadge, imageRoutes } from '../images.ts';
import { toDocument } from '../pages.ts';
import { describeFirstPartyPage } from './describeFirstPartyPage.ts';
import { describePage } from './describePage.ts';
import { search } from './search.ts';
import { SITES, toSiteUrl } from './sites.ts';
import { startGuest } from './startGuest.ts';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
};

const PUBLIC_DAPP = new URL('../../../node_modules/@metamask/test-dapp/dist/', import.meta.url);
const DRAWING = new URL('../../../node_modules/modern-screenshot/dist/index.mjs', import.meta.url);
const OWN_PAGES = new URL('pages/', import.meta.url);

// The public test dApp enables its buttons only for a provider with this flag. Its requests to the internet never
// complete, because a failed request would log an error in the console.
const PUBLIC_DAPP_SETTINGS = `{
  ethereum.isMetaMask = true;
  const isNear = url => /localhost$/.test(new URL(url, location).hostname);
  const { fetch, WebSocket } = window;
  window.fetch = (url, options) => (isNear(url.url ?? url) ? fetch(url, options) : new Promise(() => {}));
  window.WebSocket = function (url, protocols) {
    return isNear(url) ? new WebSocket(url, protocols) : new EventTarget();
  };
}`;

const answerPicture = createRouter(imageRoutes);

const HOST = /^(.+)\.localhost$/;

/**
 * The name of the site that a request is for, from the host NAME.localhost. `undefined` for the sandbox's other
 * servers.
 */
export const readSiteName = ({ origin }: SandboxRequest) =>
  HOST.exec(URL.parse(origin)?.hostname ?? '')?.[1];

/** Serves the websites that users open in the wallet. README.md lists them. */
export async function answerSite(name: string, request: SandboxRequest): Promise<Answer> {
  const { path, query, origin } = request;
  if (name === 'favicons') return drawIcon((query.get('domain') ?? '').replace(HOST, '$1'));
  if (path === '/icon.svg') return drawIcon(name);
  if (path === '/modern-screenshot.mjs') {
    return { status: 200, type: 'text/javascript', body: await readFile(DRAWING) };
  }
  if (name === 'test') return answerPublicDapp(path);
  if (path !== '/' && extname(path)) return answerPicture(request);

  const site = SITES.find(listed => listed.name === name);
  if (site?.movedTo) return redirect(toSiteUrl(origin, site.movedTo));
  const own = await readFile(new URL(`${name}.html`, OWN_PAGES), 'utf8').catch(() =>
    readFile(new URL('falcon.html', OWN_PAGES), 'utf8'),
  );
  const texts: Record<string, string> = {
    ...describePage(name, path, site),
    ...(name === 'search' && search(request)),
    ...(name === 'brindle' && describeFirstPartyPage(path, origin)),
  };
  const page = toDocument('PAGE_TITLE', 'SITE_ICON', own);
  return html(prepare(page.replaceAll(/\b(?:SITE|PAGE)_[A-Z]+\b/g, key => texts[key] ?? key)));
}

/** A site without an icon sends an empty image, because a 404 would log an error in the console. */
function drawIcon(name: string): Answer {
  const icon = SITES.find(site => site.name === name)?.icon ?? name;
  return icon ? drawBadge(icon) : { status: 200, type: 'image/png', body: '' };
}

async function answerPublicDapp(path: string): Promise<Answer> {
  const file = path === '/' ? 'index.html' : path.slice(1);
  const url = new URL(file, PUBLIC_DAPP);
  if (!url.href.startsWith(PUBLIC_DAPP.href)) throw new Refusal(404, 'No such file');
  const body = await readFile(url).catch(cause => {
    throw new Refusal(404, `The test dApp has no ${file}. Is it installed?`, { cause });
  });
  const type = TYPES[extname(file)] ?? 'application/octet-stream';
  if (type !== 'text/html') return { status: 200, type, body };
  // Stylesheets and fonts from other hosts can't be loaded.
  const page = String(body).replaceAll(/<link[^>]*href="https:[^>]*>/g, '');
  return html(prepare(page, PUBLIC_DAPP_SETTINGS));
}

/** Adds scripts before those of the page: they provide what a phone's web view injects. */
function prepare(page: string, settings = ''): string {
  const provider = `if (!window.isInjected) {${pageScripts.InjectedProvider}}`;
  const scripts = [`(${startGuest})();`, provider, settings].map(
    code => `<script>${code}</script>`,
  );
  return page.replace(/<head>/, tag => tag + scripts.join(''));
}
