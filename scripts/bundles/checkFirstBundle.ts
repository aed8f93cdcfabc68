/*
 * Follows the built index.html to its scripts, and their source maps to the modules inside, then
 * compares the module paths with a list of libraries that must load later.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

const LOADED_LATER =
  /\/node_modules\/(ethers|zod|@reown|@walletconnect|@reduxjs\/toolkit\/dist\/query)\//;

interface SourceMap {
  sources?: string[];
  sections?: { map: SourceMap }[];
}

/**
 * A source map may be split into sections with a map of their own, so this collects the sources at
 * every depth.
 */
const listSources = (map: SourceMap): string[] => [
  ...(map.sources ?? []),
  ...(map.sections ?? []).flatMap(section => listSources(section.map)),
];

/** Rejects when a script that the page loads at once holds a module that the first screen doesn't need. */
export async function checkFirstBundle(buildFolder: string): Promise<void> {
  const page = await readFile(join(buildFolder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path = '']) => path);
  const maps = await Promise.all(
    scripts.map(path => readFile(join(buildFolder, `${path}.map`), 'utf8')),
  );
  const modules = maps.flatMap(map => listSources(JSON.parse(map)));
  // Without this, an empty list of modules, say because no script tag matched, would pass as a
  // bundle with nothing too early.
  if (!modules.some(path => path.includes('/node_modules/react/'))) {
    throw new Error('The modules of the first web bundle could not be read from its source map.');
  }
  const tooEarly = modules.filter(path => LOADED_LATER.test(path));
  if (tooEarly.length > 0) {
    throw new Error(
      `The first web bundle holds ${tooEarly.length} modules that should load later by \`await import()\`:\n${tooEarly.slice(0, 10).join('\n')}`,
    );
  }
}
