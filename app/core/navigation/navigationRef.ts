import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';

/** The one reference to the navigation root; `isReady()` tells whether it holds a route yet. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();
