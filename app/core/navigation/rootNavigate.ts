import { StackActions } from '@react-navigation/native';
import { navigationRef } from './navigationRef';
import type { RootParams } from './routes';

type RootRoute = {
  [Name in keyof RootParams]: [name: Name, params?: RootParams[Name]];
}[keyof RootParams];

/** Opens a root route from code outside the screens. Does nothing before there are any. */
export function rootNavigate(...[name, params]: RootRoute): void {
  if (navigationRef.isReady())
    navigationRef.dispatch({ type: 'NAVIGATE', payload: { name, params } });
}

export function rootReplace(...[name, params]: RootRoute): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}
