import { createNavigationContainerRef } from '@react-navigation/native';
import type { RootParams } from './routes';

/** The one reference to the navigation root; `isReady()` tells whether it holds a route yet. */
export const navigationRef = createNavigationContainerRef<RootParams>();
