import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

/** Longer than the pause between what a key changes at once and what follows from it. */
const SETTLED_MS = 500;

/** A start leaves some things for later, but none for longer. */
const AT_REST_MS = 2_000;

/** What React keeps of a component, as it tells the developer tools. */
interface Fiber {
  tag: number;
  flags: number;
  /** The same component as it was before. */
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

declare global {
  var drawnComponents: number;
}

/** An empty page that counts the components that React draws in it. The device remembers what is given. */
export async function openCountingPage(
  browser: Browser,
  storageState?: BrowserContextOptions['storageState'],
): Promise<Page> {
  const page = await browser.newPage({ viewport: PHONE, screen: PHONE, storageState });
  await page.addInitScript(watchReact);
  return page;
}

/** Resolves when nothing more is drawn, so that no count holds what a start left for later. */
export async function waitForRest(page: Page): Promise<void> {
  const readCount = () => page.evaluate(() => globalThis.drawnComponents);
  let count: number;
  do {
    count = await readCount();
    await page.waitForTimeout(AT_REST_MS);
  } while (count !== (await readCount()));
}

/** How many components are drawn, for the first time or again, by what is done on the page. */
export async function countDrawnComponents(page: Page, act: () => Promise<void>): Promise<number> {
  await page.waitForTimeout(SETTLED_MS);
  const before = await page.evaluate(() => globalThis.drawnComponents);
  await act();
  await page.waitForTimeout(SETTLED_MS);
  return (await page.evaluate(() => globalThis.drawnComponents)) - before;
}

/** Runs in the page. */
function watchReact() {
  // Functions, with a forwarded reference, memoised, and memoised functions without options.
  const COMPONENT_TAGS = [0, 11, 14, 15];
  const WAS_DRAWN = 1;

  const countDrawn = (fiber: Fiber): number => {
    const isDrawn = COMPONENT_TAGS.includes(fiber.tag) && (fiber.flags & WAS_DRAWN) !== 0;
    let count = isDrawn ? 1 : 0;
    // React has left the same children alone: their flags are of an earlier time.
    if (fiber.child === fiber.alternate?.child) return count;
    for (let child = fiber.child; child; child = child.sibling) count += countDrawn(child);
    return count;
  };

  globalThis.drawnComponents = 0;
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
        globalThis.drawnComponents += countDrawn(root.current);
      },
    },
  });
}
