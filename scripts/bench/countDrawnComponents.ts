import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

/** Long enough for the delayed effects of a key press. */
const SETTLED_MS = 500;

/** Longer than any work is postponed at the start. */
const AT_REST_MS = 2_000;

/** React's record of a component, as the developer tools get it. */
interface Fiber {
  tag: number;
  flags: number;
  /** The record of the previous render. */
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

declare global {
  var drawnComponents: number;
}

/**
 * Opens an empty page that counts the components that React renders in it. `storageState` is the browser's stored data.
 */
export async function openCountingPage(
  browser: Browser,
  storageState?: BrowserContextOptions['storageState'],
): Promise<Page> {
  const page = await browser.newPage({ viewport: PHONE, screen: PHONE, storageState });
  await page.addInitScript(watchReact);
  return page;
}

/** Resolves once no component renders any more, so that no count includes work that the start postponed. */
export async function waitForRest(page: Page): Promise<void> {
  const readCount = () => page.evaluate(() => globalThis.drawnComponents);
  let count: number;
  do {
    count = await readCount();
    await page.waitForTimeout(AT_REST_MS);
  } while (count !== (await readCount()));
}

/** How many components `act` renders, for the first time or again. */
export async function countDrawnComponents(page: Page, act: () => Promise<void>): Promise<number> {
  await page.waitForTimeout(SETTLED_MS);
  const before = await page.evaluate(() => globalThis.drawnComponents);
  await act();
  await page.waitForTimeout(SETTLED_MS);
  return (await page.evaluate(() => globalThis.drawnComponents)) - before;
}

/** Runs in the page. */
function watchReact() {
  // React's tags of function components: plain ones, `forwardRef`, `memo`, and `memo` without options.
  const COMPONENT_TAGS = [0, 11, 14, 15];
  const WAS_DRAWN = 1;

  const countDrawn = (fiber: Fiber): number => {
    const isDrawn = COMPONENT_TAGS.includes(fiber.tag) && (fiber.flags & WAS_DRAWN) !== 0;
    let count = isDrawn ? 1 : 0;
    // If the children are the same objects as before, React has skipped them, and their flags are old.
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
