/** @jest-environment node */
import code from './code.json' with { type: 'json' };
import { compileContracts } from './compileContracts.ts';

test('the code that the sandbox starts from is that of its sources', () => {
  // When this fails, run "npx node sandbox/contracts/writeCode.ts".
  expect(compileContracts()).toEqual(code);
});
