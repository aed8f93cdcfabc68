/** @jest-environment node */
import code from './code.json' with { type: 'json' };
import { compileContracts } from './compileContracts.ts';

test("code.json matches the contracts' sources", () => {
  // When this fails, run "npx node sandbox/contracts/writeCode.ts".
  expect(compileContracts()).toEqual(code);
});
