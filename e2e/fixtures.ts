import { test as base, expect, type Page } from '@playwright/test';
import { MNEMONIC } from '../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../sandbox/client.ts';
import { setHidden } from './onScreen.ts';
import { startWorld, type World } from './startWorld.ts';
import type { DeviceLock, LegacyLock } from './storeWallet.ts';

export { expect };

interface TestFixtures {
  /**
   * The device that the wallet opens on: one that has never seen it, or one that holds the phrase
   * behind this lock, in today's app or in an older install, with the PIN 123456. Set it with `test.use({ device: 'pin' })`.
   */
  device: 'new' | DeviceLock | LegacyLock;
  /** The sandbox's test phrase, unless a test chooses another. */
  phrase: string;
  /** Errors that the test provokes: whatever else the pages throw or log as an error fails it. */
  expectedErrors: RegExp[];
  /** The world that the wallet talks to, as it is at the start. */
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
   * `THROTTLE=4` plays a slow processor, `ANIMATIONS=0.2` a machine that is faster than its animations,
   * `ANSWERS_LATE=500` a wallet that needs half a second to answer a press.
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
    // A busy browser ends a page before that has written what is new, so it is left first.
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

/** Runs in each page before its own scripts. The wallet never leaves the storage empty. */
function fillDevice(entries: { name: string; value: string }[]): void {
  if (location.port !== '8081' || localStorage.length > 0) return;
  for (const { name, value } of entries) localStorage.setItem(name, value);
}

/** Runs in each page before its own scripts, and hands the wallet's pages each press so much later. */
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
  // Not on the window, where Playwright stops what it only tries out.
  document.addEventListener('click', holdUp, true);
}
