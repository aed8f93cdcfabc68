import { writeFileSync } from 'node:fs';
import { buildPageScripts } from './buildPageScripts.ts';

// Run this after a change in app/features/main/browser/injected: the app contains the file that it writes.
const file = new URL('../../app/features/main/browser/injected/pageScripts.json', import.meta.url);
writeFileSync(file, `${JSON.stringify(buildPageScripts(), null, 2)}\n`);
