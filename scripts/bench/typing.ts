import type { Page } from '@playwright/test';
import { WALLET_URL } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents, openCountingPage } from './countDrawnComponents.ts';

const inField: Comparison = compareTyping('letter of a seed phrase', {
  path: ['Close', 'Add existing wallet', /^Import wallet/],
  text: 'test ',
  focus: page => page.getByRole('textbox').click(),
});

const onKeypad: Comparison = compareTyping('digit of a new PIN', {
  path: ['Close', 'Create new wallet', 'Create with Seed Phrase', 'Use PIN code instead'],
  text: '12345',
});

interface Typing {
  /** The buttons that lead to the screen. */
  path: (string | RegExp)[];
  text: string;
  focus?(page: Page): Promise<void>;
}

/** Holds a screen to drawing what is typed into, not all of itself. */
function compareTyping(piece: string, { path, text, focus }: Typing): Comparison {
  return {
    measured: `Components drawn by each ${piece}`,
    reference: 'by opening its screen',
    limit: 0.25,
    unit: 'times',
    measure: async browser => {
      const page = await openCountingPage(browser);
      const press = (name?: string | RegExp) =>
        page.getByRole('button', { name, exact: true }).click();
      await page.goto(WALLET_URL);
      for (const name of path.slice(0, -1)) await press(name);
      const reference = await countDrawnComponents(page, () => press(path.at(-1)));
      await focus?.(page);
      const drawn = await countDrawnComponents(page, () => page.keyboard.type(text, { delay: 50 }));
      await page.close();
      return { measured: drawn / text.length, reference };
    },
  };
}

export const comparison = [inField, onKeypad];
