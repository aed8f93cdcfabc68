import { readdir } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { runCommand } from '../processes/runCommand.ts';
import { exportBundle } from './exportBundle.ts';

const OUTPUT_FOLDER = 'build/phones';
const COMPILER_FOLDERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'osx-bin',
  linux: 'linux64-bin',
  win32: 'win64-bin',
};

/** Rejects when the wallet doesn't bundle for Android or iOS, or when their engine can't read the bundle. */
export async function checkPhoneBundles(): Promise<void> {
  await exportBundle({
    platforms: ['android', 'ios'],
    outputFolder: OUTPUT_FOLDER,
    // The optimised bytecode of a release takes minutes to make.
    options: ['--no-bytecode', '--no-minify'],
  });
  const scripts = await readdir(OUTPUT_FOLDER, { recursive: true });
  await Promise.all(
    scripts.filter(file => file.endsWith('.js')).map(file => compile(join(OUTPUT_FOLDER, file))),
  );
}

function compile(script: string): Promise<void> {
  const compilerPackage = createRequire(import.meta.url).resolve('hermes-compiler/package.json');
  const folder = COMPILER_FOLDERS[process.platform] ?? '';
  const compiler = join(dirname(compilerPackage), 'hermesc', folder, 'hermesc');
  return runCommand(compiler, ['-O0', '-w', '-emit-binary', '-out', `${script}.hbc`, script]);
}
