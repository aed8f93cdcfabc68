import { test as base, expect, type Page } from '@playwright/test';
import { MNEMONIC } from '../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../sandbox/client.ts';
import { setHidden } from './onScreen.ts';
import { startWorld, type World } from './startWorld.ts';
import type { DeviceLock, LegacyLock } from './storeWallet.ts';

export { expect };

interface TestFixtures {
  /**
   * The device that the wallet opens on. On a `new` one the wallet has never run. All others hold the phrase behind
   * this lock, in today's app or in an older install, with the PIN 123456. Example: `test.use({ device: 'pin' })`.
   */
  device: 'new' | DeviceLock | LegacyLock;
  /** The phrase that the device holds. Default: the sandbox's test phrase. */
  phrase: string;
  /** Errors that the test provokes. Any other error that a page throws or logs fails the test. */
  expectedErrors: RegExp[];
  /** The sandbox, which is reset before each test. */
  sandbox: SandboxClient;
  /** The wallet, opened on the device. */
  wallet: Page;
}

export const test = base.extend<TestFixtures, { world: World }>({
  world: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixture's needs from this pattern.
    async ({}, use) => {
      const world = await startWorld();
      await use(world);
      await world.stop();
    },
    { scope: 'worker' },
  ],

  launchOptions: [({ world }, use) => use(world.launchOptions), { scope: 'worker' }],

  expectedErrors: [[], { option: true }],

  sandbox: [
    async ({ world }, use) => {
      const client = createSandboxClient(world.sandboxUrl);
      await client.reset();
      await use(client);
    },
    { auto: true },
  ],

  device: ['new', { option: true }],
  phrase: [MNEMONIC, { option: true }],

  context: async ({ context, device, phrase, expectedErrors }, use) => {
    if (device !== 'new') {
      const { storeWallet } = await import('./storeWallet.ts');
      await context.addInitScript(fillDevice, await storeWallet(device, phrase));
    }
    const errors: string[] = [];
    context.on('weberror', event => errors.push(String(event.error().stack)));
    context.on('console', message => {
      if (message.type() === 'error') errors.push(`${message.text()} (${message.location().url})`);
    });
    await use(context);
    const unexpected = errors.filter(error => !expectedErrors.some(known => known.test(error)));
    expect(unexpected, 'errors in the browser').toEqual([]);
  },

  /**
   * `THROTTLE=4` simulates a slow processor, `ANIMATIONS=0.2` plays animations at a fifth of their speed, and
   * `ANSWERS_LATE=500` makes the wallet respond to presses half a second late.
   */
  page: async ({ page }, use) => {
    const { THROTTLE, ANIMATIONS, ANSWERS_LATE } = process.env;
    if (ANSWERS_LATE) await page.addInitScript(answerLate, Number(ANSWERS_LATE));
    if (THROTTLE || ANIMATIONS) {
      const browser = await page.context().newCDPSession(page);
      await browser.send('Emulation.setCPUThrottlingRate', { rate: Number(THROTTLE ?? 1) });
      await browser.send('Animation.enable');
      await browser.send('Animation.setPlaybackRate', { playbackRate: Number(ANIMATIONS ?? 1) });
    }
    // A busy browser may end the page before the wallet has stored its latest changes. Hiding the page first makes the
    // wallet store them.
    const reload = page.reload.bind(page);
    page.reload = async options => {
      await setHidden(page, true);
      return reload(options);
    };
    await use(page);
  },

  wallet: async ({ page }, use) => {
    await page.goto('/');
    await use(page);
  },
});

/** Runs in each page before its own scripts. An empty storage means that the wallet hasn't started yet. */
function fillDevice(entries: { name: string; value: string }[]): void {
  if (location.port !== '8081' || localStorage.length > 0) return;
  for (const { name, value } of entries) localStorage.setItem(name, value);
}

/** Runs in each page before its own scripts. Delays each press in the wallet's pages by this time. */
function answerLate(ms: number): void {
  if (location.port !== '8081') return;
  const { setTimeout } = window;
  const holdUp = (press: MouseEvent) => {
    if (!press.isTrusted) return;
    press.preventDefault();
    press.stopImmediatePropagation();
    const { target } = press;
    setTimeout(() => target?.dispatchEvent(new PointerEvent('click', press)), ms);
  };
  // Not on the window: there, Playwright stops the presses of `trial: true`, which must not reach this listener.
  document.addEventListener('click', holdUp, true);
}
