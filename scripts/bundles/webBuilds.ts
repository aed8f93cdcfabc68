import { readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { exportBundle } from './exportBundle.ts';
import { hashSources } from './hashSources.ts';

const WALLET_SOURCES = ['app', 'kits', 'public'];
const PAGES_FOLDER = 'e2e/pages';

export const walletBuild = 'build/wallet';

/** Where the build of `e2e/pages/NAME.tsx` lies. */
export const pageBuild = (name: string) => join('build/pages', name);

/** Builds the wallet and each page of the tests for the browser, unless nothing has changed since. */
export async function makeWebBuilds(): Promise<void> {
  // The bundler remembers each module that it has read: the pages, which share most, are quick after it.
  await buildOnce(walletBuild, WALLET_SOURCES);
  const pages = (await readdir(PAGES_FOLDER)).filter(file => file.endsWith('.tsx'));
  await Promise.all(
    pages.map(file =>
      buildOnce(
        pageBuild(basename(file, '.tsx')),
        [...WALLET_SOURCES, 'e2e'],
        join(PAGES_FOLDER, file),
      ),
    ),
  );
}

async function buildOnce(folder: string, sources: string[], page?: string): Promise<void> {
  const builtFrom = join(folder, '.built-from');
  const hash = await hashSources(sources);
  if ((await readFile(builtFrom, 'utf8').catch(() => '')) === hash) return;

  const unfinished = `${folder}.${process.pid}`;
  try {
    await exportBundle({
      platforms: ['web'],
      outputFolder: unfinished,
      page,
      options: ['--source-maps', 'external'],
    });
    await writeFile(join(unfinished, '.built-from'), hash);
    await rm(folder, { recursive: true, force: true });
    await rename(unfinished, folder);
  } finally {
    await rm(unfinished, { recursive: true, force: true });
  }
}
