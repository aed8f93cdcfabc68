import { type ComponentType, lazy } from 'react';
import { NotBuiltYet } from './NotBuiltYet';
import type { RouteName } from './routes';

/** A screen whose code is loaded when it is first opened. */
const screen = (load: () => Promise<ComponentType>) =>
  lazy(async () => ({ default: await load() }));

const StartScreen = screen(
  async () => (await import('app/features/onboarding/ui/StartScreen')).StartScreen,
);
const Unlock = screen(async () => (await import('app/core/lock/ui/Unlock')).Unlock);
const PasscodeUnlock = screen(
  async () => (await import('app/core/lock/ui/PasscodeUnlock')).PasscodeUnlock,
);
const SetupPINCode = screen(
  async () => (await import('app/features/onboarding/ui/SetupPINCode')).SetupPINCode,
);

/** The screens that are there. Each new one gets its line here. */
const built: Partial<Record<RouteName, ComponentType>> = {
  GeneralIntroduction: StartScreen,
  Welcome: StartScreen,
  Unlock,
  Authenticate: Unlock,
  PasscodeUnlock,
  SetupPINCode,
};

/** The screen of a route, or one that says that it comes later. */
export const getScreen = (name: RouteName): ComponentType => built[name] ?? NotBuiltYet;
