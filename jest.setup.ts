import { installGlobals } from './app/core/globals/installGlobals';
import { restoreNodeFetch } from './sandbox/restoreNodeFetch';

installGlobals();
restoreNodeFetch();
