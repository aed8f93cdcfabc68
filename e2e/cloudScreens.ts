/*
 * Brings the wallet to each state of the cloud backup screens, both for restoring and for backing
 * up. The restoring ones begin at the first start of a wallet, while those with the `pin` device
 * unlock an existing one and go to its recovery phrase. The restoring openers nest, from the list
 * to the password, and hand on all their arguments because the innermost needs the world's address
 * to fill the Drive. That happens over HTTP, before the wallet asks for its backups.
 */
import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import {
  BACKUP_PASSWORD,
  chooseAccount,
  enterPassword,
  openBackups,
  openPhrase,
  passwordField,
} from './cloudBackups.ts';
import { unlock } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';
import type { World } from './startWorld.ts';

/**
 * The entries cover a full record, a long name without a date, and a date without a name. Months
 * count from 0, so `2026, 0, 2, 12` is noon on 2 January 2026, which `openList` awaits as `Jan 02,
 * 2026`. Noon leaves some hours before a different time zone in the browser would change the day.
 */
const BACKUPS = [
  { name: '0xf39F•••b92266', createdAt: +new Date(2026, 0, 2, 12) },
  { name: 'The name of a wallet that somebody has given it in another version of the app' },
  { createdAt: +new Date(2025, 10, 30, 12) },
];

/** Puts backups that can't be decrypted into the Drive of the first account. */
async function fillDrive({ sandboxUrl }: World) {
  // Each upload is awaited before the next begins, so the Drive receives the backups in the order
  // of the array.
  for (const [index, metadata] of BACKUPS.entries()) {
    const name = `backup_key_${index}_${'0'.repeat(32)}.txt`;
    // The first part describes the file and the second is its content. Neither has headers of its
    // own, so a blank line follows the boundary at once. The closing `--part--` ends the body.
    const parts = [
      { name, parents: ['appDataFolder'] },
      { id: String(index), encryptedData: '{}', metadata },
    ].map(part => `--part\r\n\r\n${JSON.stringify(part)}\r\n`);
    await fetch(`${sandboxUrl}/google/upload/drive/v3/files`, {
      method: 'POST',
      headers: {
        authorization: 'Bearer sandbox:ann@example.com',
        'content-type': 'multipart/related; boundary=part',
      },
      body: `${parts.join('')}--part--`,
    });
  }
}

/**
 * The unused second parameter keeps `world` in third place, where a screen's `open` receives it.
 */
async function openList(wallet: Page, _sandbox: SandboxClient, world: World) {
  await fillDrive(world);
  await openBackups(wallet);
  await chooseAccount(wallet);
  await wallet.getByText('Added on Jan 02, 2026').waitFor();
}

/**
 * Taking the parameter types from `openList` keeps the two signatures equal when that one changes.
 */
async function openPassword(...world: Parameters<typeof openList>) {
  const [wallet] = world;
  await openList(...world);
  await press(wallet, /^0xf39F/);
}

async function openNewPassword(wallet: Page) {
  await unlock(wallet);
  await openPhrase(wallet);
  await press(wallet, 'Backup now');
}

/** Screens for backing up a phrase to the cloud and for restoring it. */
export const cloudScreens: Screen[] = [
  {
    name: 'cloud-backups-loading',
    isLoading: true,
    async open(wallet, sandbox) {
      // The fault has to be in place before the account is chosen, or the list could load before
      // the loading state is seen.
      await sandbox.addFault('/google', { hold: true });
      await openBackups(wallet);
      await chooseAccount(wallet);
    },
  },
  {
    name: 'cloud-account',
    isLoading: true,
    async open(wallet) {
      await openBackups(wallet);
    },
  },
  {
    name: 'cloud-backups-empty',
    async open(wallet) {
      await openBackups(wallet);
      await chooseAccount(wallet);
      await wallet.getByText('Nothing to Restore').waitFor();
    },
  },
  {
    name: 'cloud-backups-signed-out',
    async open(wallet) {
      await openBackups(wallet);
      await press(wallet, 'Cancel');
    },
  },
  { name: 'cloud-backups', open: openList },
  { name: 'cloud-password', open: openPassword },
  {
    name: 'cloud-password-wrong',
    async open(...world) {
      const [wallet] = world;
      await openPassword(...world);
      // The stored data is just `{}`, which no password can decrypt, so any text leads to the
      // message.
      await enterPassword(wallet, 'wrong one');
      await wallet.getByText('Wrong password').waitFor();
    },
  },
  { name: 'cloud-new-password', device: 'pin', open: openNewPassword },
  {
    name: 'cloud-new-password-typed',
    device: 'pin',
    async open(wallet) {
      await openNewPassword(wallet);
      await passwordField(wallet).fill(BACKUP_PASSWORD);
      await wallet.getByRole('checkbox').click();
    },
  },
  {
    name: 'recovery-phrase',
    device: 'pin',
    async open(wallet) {
      await unlock(wallet);
      await openPhrase(wallet);
      await press(wallet, 'Reveal Recovery Phrase');
    },
  },
];
