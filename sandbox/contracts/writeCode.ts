import { writeFileSync } from 'node:fs';
import { compileContracts } from './compileContracts.ts';

// Run this after you change a .sol file: the chains start with the code that it writes.
const code = compileContracts();
writeFileSync(new URL('./code.json', import.meta.url), `${JSON.stringify(code, null, 2)}\n`);
console.log(`Compiled ${Object.keys(code).join(', ')}`);
