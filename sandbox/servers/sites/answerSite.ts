import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import pageScripts from '../../../app/features/main/browser/injected/pageScripts.json' with {
  type: 'json',
};
import { type Answer, html, Refusal, type SandboxRequest } from '../../http/answers.ts';
import { createRouter } from '../../http/routes.ts';
import { imageRoutes } from '../images.ts';
import { escapeMarkup } from '../pages.ts';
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

// The public test dApp shows its buttons only to a wallet that says so. What it asks of the internet stays
// unanswered, without an error in the console.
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

/** The site that a request is for, by its host NAME.localhost; none for the sandbox's other servers. */
export const readSiteName = ({ origin }: SandboxRequest) =>
  /^(.+)\.localhost$/.exec(URL.parse(origin)?.hostname ?? '')?.[1];

/** Answers for the websites that people open in the wallet. README.md lists them. */
export async function answerSite(name: string, request: SandboxRequest): Promise<Answer> {
  const { path } = request;
  if (name === 'favicons') {
    const site = request.query.get('domain') ?? '';
    return answerPicture({ ...request, method: 'GET', path: `/${site}.svg` });
  }
  if (path === '/modern-screenshot.mjs') {
    return { status: 200, type: 'text/javascript', body: await readFile(DRAWING) };
  }
  if (name === 'test') return answerPublicDapp(path);
  if (path !== '/' && extname(path)) return answerPicture(request);

  const own = await readFile(new URL(`${name}.html`, OWN_PAGES), 'utf8').catch(() =>
    readFile(new URL('falcon.html', OWN_PAGES), 'utf8'),
  );
  const title = `${name.charAt(0).toUpperCase()}${name.slice(1)}`;
  return html(prepare(own.replaceAll('SITE_NAME', escapeMarkup(title))));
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
  // Style sheets and fonts of other hosts can't be had.
  const page = String(body).replaceAll(/<link[^>]*href="https:[^>]*>/g, '');
  return html(prepare(page, PUBLIC_DAPP_SETTINGS));
}

/** Puts in front of a page's own scripts what a phone's web view gives it. */
function prepare(page: string, settings = ''): string {
  const provider = `if (!window.isInjected) {${pageScripts.InjectedProvider}}`;
  const scripts = [`(${startGuest})();`, provider, settings].map(
    code => `<script>${code}</script>`,
  );
  return page.replace(/<head>/, tag => tag + scripts.join(''));
}
