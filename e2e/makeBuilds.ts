/*
 * Hands `makeWebBuilds` on as the default export, unchanged.
 */
import { makeWebBuilds } from '../scripts/bundles/webBuilds.ts';

export default makeWebBuilds;
