import { openTestStore } from 'app/shell/store/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { readTokenContract } from './tokenContracts';

const ENDLESS = `0x${'e0'.repeat(20)}`;

const sandbox = provideSandbox();

test('a token with a name without an end is told with the start of it', async () => {
  await openTestStore();
  // Answers every question with a text of a hundred thousand characters.
  const code = '0x6020600052620186a0602052620186e06000f3';
  await sandbox.rpc(2020, 'anvil_setCode', ENDLESS, code);
  const start = '\0'.repeat(100);
  await expect(readTokenContract(2020, ENDLESS)).resolves.toMatchObject({
    isToken: true,
    name: start,
    symbol: start,
  });
});
