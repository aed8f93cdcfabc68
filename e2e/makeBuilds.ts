import { makeWebBuilds } from '../scripts/build/webBuilds.ts';

export default makeWebBuilds;
