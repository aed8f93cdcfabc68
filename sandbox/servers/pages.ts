import { html } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';

/** Plain pages in place of the websites that the other servers link to. */
export const pageRoutes: Routes = {
  // The code is the PKCE challenge itself, so only a caller with its verifier can exchange the code.
  'GET /sign-in/:provider': ({ query }, { provider = '' }) => {
    const answer = (result: Record<string, string>) => {
      const said = new URLSearchParams({ ...result, state: query.get('state') ?? '' });
      return escapeMarkup(`${query.get('redirect_uri')}?${said}`);
    };
    return html(
      drawPage(`Sign in with ${provider}`, 'May the wallet see who you are?').replace(
        '</html>',
        `<p><a href="${answer({ code: query.get('code_challenge') ?? '' })}">Allow</a>
<p><a href="${answer({ error: 'access_denied' })}">Refuse</a>
</html>`,
      ),
    );
  },

  'GET /*page': (_request, { page = '' }) =>
    html(drawPage(page.replaceAll('-', ' '), 'A page of the sandbox')),
};

/** A plain page that stands in for a website. */
export function drawPage(title: string, text: string): string {
  const markup = `<style>body { font: 16px/1.5 system-ui; margin: 32px 20px; overflow-wrap: anywhere; }</style>
<h1>${escapeMarkup(title)}</h1>
<p>${escapeMarkup(text)}</p>`;
  return toDocument(escapeMarkup(title), '<link rel="icon" href="data:,">', markup);
}

/** A complete HTML page. The arguments are HTML too, so escape any text in them. */
export const toDocument = (title: string, icon: string, content: string) => `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width">
    ${icon}
    <title>${title}</title>
  </head>
  <body>
${content}
  </body>
</html>
`;

export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);
}
