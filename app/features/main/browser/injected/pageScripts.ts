import scripts from './pageScripts.json';

/** What the wallet runs in web pages. `scripts/pages/writePageScripts.ts` writes it. */
export const SCRIPTS = Object.freeze(scripts);
