import { pageUrl } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';

export const comparison: Comparison = {
  measured: 'Rows drawn of a list of 1,000',
  reference: 'rows in sight',
  limit: 4,
  unit: 'times',
  measure: async browser => {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    await page.goto(`${pageUrl('gallery')}/?section=lists`);
    const rows = page.getByTestId('row');
    await rows.first().hover();
    await page.mouse.wheel(0, 20_000);
    await page
      .getByText(/^Account 3\d\d$/)
      .first()
      .waitFor();

    const counts = await rows.evaluateAll(elements => {
      const isInSight = (element: Element) => {
        const { left, top, height } = element.getBoundingClientRect();
        return element.contains(document.elementFromPoint(left + 40, top + height / 2));
      };
      return { measured: elements.length, reference: elements.filter(isInSight).length };
    });
    await page.close();
    return counts;
  },
};
