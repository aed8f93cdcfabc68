import { writeFileSync } from 'node:fs';
import { buildPageScripts } from './buildPageScripts.ts';

// Run after a change in app/features/main/browser/injected; the app carries what this writes.
const file = new URL('../../app/features/main/browser/injected/pageScripts.json', import.meta.url);
writeFileSync(file, `${JSON.stringify(buildPageScripts(), null, 2)}\n`);
