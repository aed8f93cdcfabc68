import { expect, type FrameLocator, type Page } from '@playwright/test';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { button } from './onScreen.ts';

const SITE = 'https://garden.example';

/** Sends a request as a page of the site would. Resolves once the user has decided. */
export const ask = (page: Page, method: string, params: unknown[] = [], site = SITE) =>
  page.evaluate(([url, request]) => globalThis.walletServices.askAsSite(url, request), [
    site,
    { id: 7, method, params },
  ] as const);

/** Connects the site to the account. */
export async function connect(page: Page, site = SITE): Promise<void> {
  const answer = ask(page, 'eth_requestAccounts', [], site);
  await button(page, 'Connect').click();
  expect(await answer).toMatchObject({ id: 7, result: [ALICE.toLowerCase()] });
}

/** An ERC-4361 message, by which the account signs in to a site. */
export const toSignIn = (
  domain: string,
  statement = 'Welcome to the site',
) => `${domain} wants you to sign in with your Ethereum account:
${ALICE}

${statement}

URI: https://${domain}/login
Version: 1
Chain ID: 2020
Nonce: abcdefgh1
Issued At: 2026-12-23T10:00:00.000Z`;

interface PageWindow {
  ethereum: { request(request: { method: string; params: unknown[] }): Promise<unknown> };
}

/** Sends a request from within a web page, through the provider that the wallet injects. */
export const askInPage = (page: FrameLocator, method: string, ...params: unknown[]) =>
  page
    .locator('html')
    .evaluate((_page, request) => (globalThis as unknown as PageWindow).ethereum.request(request), {
      method,
      params,
    });
