import type { RouteName } from 'app/core/navigation/routes';
import { GeneralIntroduction } from 'app/features/onboarding/ui/introduction/GeneralIntroduction';
import { Welcome } from 'app/features/onboarding/ui/Welcome';
import { Unlock } from 'app/lock/ui/Unlock';
import { type ComponentType, lazy } from 'react';
import { NotBuiltYet } from './NotBuiltYet';

/** What the wallet can open on comes with the first bundle: nobody waits for it twice. */
const firstScreens: Partial<Record<RouteName, () => ComponentType>> = {
  GeneralIntroduction: () => GeneralIntroduction,
  Welcome: () => Welcome,
  Unlock: () => Unlock,
  Authenticate: () => Unlock,
};

/** A screen whose code is loaded when it is first opened. */
const screen = (load: () => Promise<ComponentType>) =>
  lazy(async () => ({ default: await load() }));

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
const PasscodeUnlock = screen(
  async () => (await import('app/lock/ui/PasscodeUnlock')).PasscodeUnlock,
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
const Portfolio = screen(
  async () => (await import('app/features/main/portfolio/ui/Portfolio')).Portfolio,
);

/** The screens that are there. Each new one gets its line here. */
const built: Partial<Record<RouteName, ComponentType>> = {
  Register,
  RegisterEmailSocial,
  Login,
  EnableBiometric,
  SetupCompleted,
  WebView,
  PasscodeUnlock,
  SetupPINCode,
  ImportSeed,
  EnterSeed,
  DiscoverAddresses,
  Portfolio,
};

/** The screen of a route, or one that says that it comes later. */
export const getScreen = (name: RouteName): ComponentType =>
  firstScreens[name]?.() ?? built[name] ?? NotBuiltYet;
