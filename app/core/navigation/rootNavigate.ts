import { CommonActions, StackActions } from '@react-navigation/native';
import { navigationRef } from './navigationRef';
import type { RootParams } from './routes';

type RootRoute = {
  [Name in keyof RootParams]: [name: Name, params?: RootParams[Name]];
}[keyof RootParams];

/**
 * Opens a root route from code outside the screens, or goes back to it: there is never a second
 * wallet above the first. Does nothing before there are any screens.
 */
export function rootNavigate(...[name, params]: RootRoute): void {
  if (!navigationRef.isReady()) return;
  navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
}

export function rootReplace(...[name, params]: RootRoute): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}
