/*
 * Maps route names to components that load their code lazily: `screen` wraps a dynamic import,
 * `built` files the results under their route names, and `getScreen` looks a name up. A lazy
 * component suspends while it loads, so whatever renders one needs a `Suspense` boundary above it,
 * as `ScreenLayout` gives the main stack. The wrappers are made once, at module level, so
 * `getScreen` returns the same component for a name each time. A fresh wrapper per call would make
 * React remount the screen and lose its state.
 */
import { type ComponentType, lazy } from 'react';
import { NotBuiltYet } from './NotBuiltYet';
import type { RouteName } from './routes';

/** A screen whose code is loaded when it is first opened. */
const screen = (load: () => Promise<ComponentType>) =>
  lazy(async () => ({ default: await load() }));

/**
 * React's `lazy` expects a module with a default export, while these screens are named exports.
 * The callback therefore picks the component out of its module, and `screen` puts it under
 * `default`.
 */
const GeneralIntroduction = screen(
  async () =>
    (await import('app/features/onboarding/ui/introduction/GeneralIntroduction'))
      .GeneralIntroduction,
);
const Welcome = screen(async () => (await import('app/features/onboarding/ui/Welcome')).Welcome);
const Register = screen(async () => (await import('app/features/onboarding/ui/Register')).Register);
const RegisterEmailSocial = screen(
  async () => (await import('app/features/onboarding/ui/RegisterEmailSocial')).RegisterEmailSocial,
);
const Login = screen(async () => (await import('app/features/onboarding/ui/Login')).Login);
const EnableBiometric = screen(
  async () => (await import('app/features/onboarding/ui/EnableBiometric')).EnableBiometric,
);
const SetupCompleted = screen(
  async () => (await import('app/features/onboarding/ui/completed/SetupCompleted')).SetupCompleted,
);
const WebView = screen(
  async () => (await import('app/features/main/browser/ui/InAppWebView')).InAppWebView,
);
/**
 * Serves two routes, since `built` also lists it under `Authenticate`. A change to this component
 * shows in both.
 */
const Unlock = screen(async () => (await import('app/core/lock/ui/Unlock')).Unlock);
const PasscodeUnlock = screen(
  async () => (await import('app/core/lock/ui/PasscodeUnlock')).PasscodeUnlock,
);
const SetupPINCode = screen(
  async () => (await import('app/features/onboarding/ui/SetupPINCode')).SetupPINCode,
);
const ImportSeed = screen(
  async () => (await import('app/features/onboarding/ui/import/ImportSeed')).ImportSeed,
);
const EnterSeed = screen(
  async () => (await import('app/features/onboarding/ui/import/EnterSeed')).EnterSeed,
);
const DiscoverAddresses = screen(
  async () =>
    (await import('app/features/onboarding/ui/discovery/DiscoverAddresses')).DiscoverAddresses,
);

/** The screens that are there. Each new one gets its line here. */
const built: Partial<Record<RouteName, ComponentType>> = {
  GeneralIntroduction,
  Welcome,
  Register,
  RegisterEmailSocial,
  Login,
  EnableBiometric,
  SetupCompleted,
  WebView,
  Unlock,
  Authenticate: Unlock,
  PasscodeUnlock,
  SetupPINCode,
  ImportSeed,
  EnterSeed,
  DiscoverAddresses,
};

/** The screen of a route, or one that says that it comes later. */
export const getScreen = (name: RouteName): ComponentType => built[name] ?? NotBuiltYet;
