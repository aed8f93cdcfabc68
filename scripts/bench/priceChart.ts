/*
 * Compares the components that one move of the cursor over a price chart renders with those
 * rendered by opening the chart's screen. The page comes from `openHome`, which installs the
 * counter that both counts read.
 */
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents } from './countDrawnComponents.ts';
import { openHome } from './holdings.ts';

const MOVES = 20;

export const comparison: Comparison = {
  measured: "Components drawn by each move of a price chart's cursor",
  reference: 'by opening its screen',
  limit: 0.02,
  unit: 'times',
  measure: async browser => {
    const page = await openHome(browser);
    const chart = page.getByRole('img', { name: 'Price chart' });
    const reference = await countDrawnComponents(page, async () => {
      await page.getByRole('button', { name: /^KEL/ }).click();
      await chart.waitFor();
    });
    await chart.hover();
    const { x = 0, y = 0, width = 0, height = 0 } = (await chart.boundingBox()) ?? {};
    const moveTo = (share: number) => page.mouse.move(x + width * share, y + height / 2);
    // The press comes before the count, so that what it renders isn't taken for the work of a
    // move.
    await moveTo(0.1);
    await page.mouse.down();
    const drawn = await countDrawnComponents(page, async () => {
      for (let move = 1; move <= MOVES; move++) {
        // The moves go from 14% of the width to 90%, in steps of 4%.
        await moveTo(0.1 + (0.8 * move) / MOVES);
        await page.waitForTimeout(30);
      }
    });
    await page.context().close();
    return { measured: drawn / MOVES, reference };
  },
};
