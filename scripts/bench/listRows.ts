/*
 * Compares the token rows that are in the document after scrolling with those in sight. It adds
 * 1,000 tokens to the wallet, opens the screen that manages them and recognizes a row by its
 * switch.
 */
import type { Comparison } from './Comparison.ts';
import { openFullHome } from './holdings.ts';

const TOKENS = 1_000;

export const comparison: Comparison = {
  measured: `Rows drawn of a list of ${TOKENS} tokens`,
  reference: 'rows in sight',
  limit: 4.5,
  unit: 'times',
  measure: async browser => {
    const page = await openFullHome(browser, TOKENS);
    await page.getByRole('button', { name: 'Manage tokens' }).click();
    const rows = page.getByRole('switch');
    // The wheel scrolls what is under the mouse, so the mouse has to be over the list.
    await rows.first().hover();
    // The list grows while it is scrolled.
    for (let turn = 0; turn < 20; turn++) {
      await page.mouse.wheel(0, 500);
      await page.waitForTimeout(50);
    }
    await page.waitForTimeout(500);

    const counts = await rows.evaluateAll(elements => {
      const isInSight = (element: Element) => {
        const { left, top, width, height } = element.getBoundingClientRect();
        // A switch counts if its centre is visible. Outside the viewport the lookup gives null,
        // which no element contains.
        return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
      };
      return { measured: elements.length, reference: elements.filter(isInSight).length };
    });
    await page.context().close();
    return counts;
  },
};
