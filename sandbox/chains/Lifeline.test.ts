/** @jest-environment node */
import { spawn } from 'node:child_process';
import { once } from 'node:events';

test('a tied process ends with its owner, even if the owner is killed', async () => {
  const owner = spawn(process.execPath, [
    '--input-type=module',
    '--eval',
    `import { spawn } from 'node:child_process';
     import { Lifeline } from '${new URL('./Lifeline.ts', import.meta.url)}';
     const endless = 'console.log("running"); setInterval(() => {}, 1000)';
     new Lifeline().tie(spawn(process.execPath, ['--eval', endless], { stdio: 'inherit' }));`,
  ]);
  await once(owner.stdout, 'data');
  owner.kill('SIGKILL');
  // The owner's output closes only once the tied process, which shares it, has ended too.
  await once(owner, 'close');
});
