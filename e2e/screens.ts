import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';

export interface Screen {
  /** The picture's file name. */
  name: string;
  /** What to do on a device that has never seen the wallet until the screen shows. */
  open?(wallet: Page, sandbox: SandboxClient): Promise<void>;
}

export const screens: Screen[] = [{ name: 'start' }];
