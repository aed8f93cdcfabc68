/*
 * Checks that a grid of many NFTs draws and loads little more than what is looked at. `openGrid`
 * gives the account the pieces and opens their collection, and `scrollGrid` moves through it and
 * takes four counts. Two comparisons use different pairs of those counts, each from its own
 * scroll; the third opens single NFTs instead. Images are counted from the sandbox's request log,
 * so one that the browser takes from its cache doesn't count.
 */
import type { Browser, Locator } from '@playwright/test';
import { PHONE, pageUrl } from '../../e2e/startWorld.ts';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../../sandbox/client.ts';
import type { Comparison } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';

const PIECES = 1_000;
const FIELD_BIRDS = '0x2020000000000000000000000000000000000721';

/** Opens the grid of a collection of which the account owns `PIECES` NFTs. */
async function openGrid(browser: Browser, sandbox: SandboxClient) {
  // Taken before the page exists, so `listPictures` covers the images of the first screen too.
  const mark = await sandbox.mark();
  const ids = Array.from({ length: PIECES }, (_, index) => 1_000 + index);
  await sandbox.addPieces({ chainId: 2020, collection: FIELD_BIRDS, owner: ALICE, ids });
  const storageState = await makeDevice(browser, { isLocked: false });
  const page = await browser.newPage({ viewport: PHONE, screen: PHONE, storageState });
  await page.goto(pageUrl('services'));
  await page.getByRole('tab', { name: 'Collections' }).click();
  await page.getByRole('button', { name: 'Field Birds' }).click();
  // The `#` keeps out the button of the collection itself, which has the same name without a
  // number.
  const tiles = page.getByRole('button', { name: /^Field Birds #/ });
  await tiles.first().waitFor();
  /** The NFT images that were requested from the server. */
  const listPictures = async () =>
    (await sandbox.requestsSince(mark))
      .map(({ url }) => url)
      .filter(url => /\/BIRD-\d+\.png/.test(url));
  return { page, tiles, listPictures };
}

/** The names of the NFTs in sight. */
const readInSight = (tiles: Locator): Promise<string[]> =>
  tiles.evaluateAll(elements =>
    elements.flatMap(element => {
      const { left, top, width, height } = element.getBoundingClientRect();
      const seen = document.elementFromPoint(left + width / 2, top + height / 2);
      // `flatMap` keeps a string as one entry and drops an empty array, so tiles whose centre is
      // covered or outside the viewport vanish from the result.
      return element.contains(seen) ? (element.getAttribute('aria-label') ?? '') : [];
    }),
  );

/** Scrolls the grid, which grows meanwhile, and counts its NFTs and their images. */
async function scrollGrid(browser: Browser, sandbox: SandboxClient) {
  const { page, tiles, listPictures } = await openGrid(browser, sandbox);
  await tiles.first().hover();
  const seen = new Set<string>();
  // Scrolls up to 7,500 pixels in 25 turns. The names are collected at each turn because a tile
  // that has left the screen may no longer be in the document at the end.
  for (let turn = 0; turn < 25; turn++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(100);
    for (const name of await readInSight(tiles)) seen.add(name);
  }
  await page.waitForTimeout(500);
  // `drawn` and `inSight` describe the final position, while `loaded` and `seen` add up over the
  // whole scroll. Only counts of the same kind can be compared.
  const counts = {
    drawn: await tiles.count(),
    inSight: (await readInSight(tiles)).length,
    loaded: (await listPictures()).length,
    seen: seen.size,
  };
  await page.context().close();
  return counts;
}

const drawn: Comparison = {
  measured: `NFTs drawn of a grid of ${PIECES}`,
  reference: 'NFTs in sight',
  limit: 6,
  unit: 'times',
  async measure(browser, sandbox) {
    const counts = await scrollGrid(browser, sandbox);
    return { measured: counts.drawn, reference: counts.inSight };
  },
};

/**
 * If 100 NFTs came into sight, at most 110 images may have been requested.
 */
const loaded: Comparison = {
  measured: 'Images loaded while that grid is scrolled',
  reference: 'NFTs that came into sight',
  limit: 1.1,
  unit: 'times',
  async measure(browser, sandbox) {
    const counts = await scrollGrid(browser, sandbox);
    return { measured: counts.loaded, reference: counts.seen };
  },
};

/**
 * With a limit of 1, no image may be requested twice. Six requests for five different images give
 * 1.2 and fail. The images of the grid itself count as well.
 */
const pictures: Comparison = {
  measured: 'Images loaded by opening five NFTs of a grid, one after another',
  reference: 'different images among them',
  limit: 1,
  unit: 'times',
  async measure(browser, sandbox) {
    const { page, tiles, listPictures } = await openGrid(browser, sandbox);
    for (const name of (await readInSight(tiles)).slice(0, 5)) {
      // Without `exact`, a name ending in `#100` would also match `#1000`, and the click would
      // fail on two buttons.
      await page.getByRole('button', { name, exact: true }).click();
      await page.getByRole('button', { name: 'Transfer' }).waitFor();
      // Lets the NFT's images finish, so that leaving the page doesn't cut off requests that
      // should count.
      await page.waitForLoadState('networkidle');
      await page.goBack();
      await tiles.first().waitFor();
    }
    const asked = await listPictures();
    await page.context().close();
    return { measured: asked.length, reference: new Set(asked).size };
  },
};

export const comparison = [drawn, loaded, pictures];
