import { configure } from '@testing-library/react-native';
import { installGlobals } from './app/core/globals/installGlobals';
import { restoreNodeFetch } from './sandbox/restoreNodeFetch';

installGlobals();
restoreNodeFetch();
// Only something that never appears is waited for this long.
configure({ asyncUtilTimeout: 30_000 });
