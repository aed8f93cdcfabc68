import { configure } from '@testing-library/react-native';
import { installGlobals } from './app/core/globals/installGlobals';
import { restoreNodeFetch } from './sandbox/restoreNodeFetch';

installGlobals();
restoreNodeFetch();
// Only what never comes is waited for so long.
configure({ asyncUtilTimeout: 30_000 });
