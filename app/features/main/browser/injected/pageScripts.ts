import scripts from './pageScripts.json';

/** The scripts that the wallet runs in web pages. `scripts/pages/writePageScripts.ts` generates them. */
export const SCRIPTS = Object.freeze(scripts);
