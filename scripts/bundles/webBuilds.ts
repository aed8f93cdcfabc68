import { access, mkdir, readdir, rename, rm, stat, symlink, utimes } from 'node:fs/promises';
import { basename, dirname, join, relative } from 'node:path';
import { LIMIT_MINUTES } from '../processes/runCommand.ts';
import { type BundleOptions, exportBundle } from './exportBundle.ts';
import { hashSources } from './hashSources.ts';

const WALLET_SOURCES = ['app', 'kits', 'public'];
const PAGES_FOLDER = 'e2e/pages';
const PAGE_SOURCES = [PAGES_FOLDER, 'e2e/gallery'];
const VERSIONS_FOLDER = 'build/versions';
/** How long unused versions are kept: longer than any run that may still use one. */
const KEPT_FOR_MS = 1.5 * LIMIT_MINUTES * 60_000;

/** A link to the newest version of the wallet's build. */
export const walletBuild = 'build/wallet';

/** A link to the newest version of the build of `e2e/pages/NAME.tsx`. */
export const pageBuild = (name: string) => join('build/pages', name);

/** A link to the newest version of the production build, next to those of the pages. */
const productionBuild = pageBuild('production');

/** Builds the wallet and each page of the tests for the browser, unless nothing has changed since. */
export async function makeWebBuilds(): Promise<void> {
  // First, because the bundler caches each module: the pages share most of them, and are then quick to build.
  await buildOnce(walletBuild, WALLET_SOURCES);
  const pages = (await readdir(PAGES_FOLDER)).filter(file => file.endsWith('.tsx'));
  await Promise.all(
    pages.map(file =>
      buildOnce(pageBuild(basename(file, '.tsx')), [...WALLET_SOURCES, ...PAGE_SOURCES], {
        page: join(PAGES_FOLDER, file),
      }),
    ),
  );
  // The production build isn't made here, but it must not be removed: tests may need it later.
  await renew(productionBuild).catch(() => {});
  // Last, because by now all versions in use have a new date.
  await removeOldVersions();
}

/** Builds the wallet as users get it, except that it uses the sandbox, unless nothing has changed since. */
export const makeProductionBuild = () =>
  buildOnce(productionBuild, WALLET_SOURCES, { isProduction: true });

/** A finished version never changes, so tests can use it while the next one is built. */
async function buildOnce(
  link: string,
  sources: string[],
  differences: Pick<BundleOptions, 'page' | 'isProduction'> = {},
): Promise<void> {
  const version = join(VERSIONS_FOLDER, `${basename(link)}-${await hashSources(sources)}`);
  if (!(await exists(version))) {
    const unfinished = `${version}.${process.pid}`;
    try {
      await exportBundle({
        platforms: ['web'],
        outputFolder: unfinished,
        ...differences,
        options: ['--source-maps', 'external'],
      });
      await rename(unfinished, version);
    } catch (error) {
      await rm(unfinished, { recursive: true, force: true });
      // Another run may have finished the same version first.
      if (!(await exists(version))) throw error;
    }
  }
  await renew(version);

  const newLink = `${link}.${process.pid}`;
  await mkdir(dirname(link), { recursive: true });
  await symlink(relative(dirname(link), version), newLink);
  await rename(newLink, link);
}

function renew(version: string): Promise<void> {
  const now = new Date();
  return utimes(version, now, now);
}

async function removeOldVersions(): Promise<void> {
  for (const name of await readdir(VERSIONS_FOLDER).catch(() => [])) {
    const version = join(VERSIONS_FOLDER, name);
    const { mtimeMs } = await stat(version);
    if (Date.now() - mtimeMs > KEPT_FOR_MS) await rm(version, { recursive: true, force: true });
  }
}

const exists = (path: string) =>
  access(path).then(
    () => true,
    () => false,
  );
