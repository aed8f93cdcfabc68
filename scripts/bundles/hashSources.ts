/*
 * Hashes configuration files, source files and public environment variables into 16 hex digits, so
 * that equal inputs give an equal name.
 */
import { createHash } from 'node:crypto';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';

const CONFIGURATION = /^(app\.json|package-lock\.json|tsconfig\.json|(babel|metro)\.config\.cjs)$/;
const TEST = /\.test\.tsx?$/;

/** A hash of everything that can change a bundle made from these folders. */
export async function hashSources(folders: string[]): Promise<string> {
  const files = (await readdir('.')).filter(name => CONFIGURATION.test(name));
  for (const folder of folders) {
    // A folder that can't be read adds nothing.
    const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
    for (const entry of entries) {
      if (entry.isFile() && !TEST.test(entry.name)) files.push(join(entry.parentPath, entry.name));
    }
  }
  const hash = createHash('sha256');
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${value}\0`);
  }
  // Sorted, because the order in which folders are listed must not change the hash. The zero byte
  // keeps a path apart from the contents after it.
  for (const file of files.sort()) {
    hash.update(`${file}\0`).update(await readFile(file));
  }
  return hash.digest('hex').slice(0, 16);
}
