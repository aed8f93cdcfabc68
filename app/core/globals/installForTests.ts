/*
 * Sets the global variables as a side effect of its import, before tests read them.
 */
import { installGlobals } from './installGlobals';

installGlobals();
