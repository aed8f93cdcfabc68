import { writeFileSync } from 'node:fs';
import { compileContracts } from './compileContracts.ts';

// Run after a change of a .sol file; the sandbox starts from what this writes.
const code = compileContracts();
writeFileSync(new URL('./code.json', import.meta.url), `${JSON.stringify(code, null, 2)}\n`);
console.log(`Compiled ${Object.keys(code).join(', ')}`);
