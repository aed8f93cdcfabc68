import { SENTRY_DSN } from 'app/core/config/buildConfig';
import { filterCrashEvent } from 'app/core/crash/filterCrashEvent';
import { crashReports } from 'app/platform/crashReports';
import { splash } from 'app/platform/splash';
import { AppProviders } from './AppProviders';
import { NavigationWrapper } from './NavigationWrapper';

splash.preventAutoHide();
crashReports.start({ dsn: SENTRY_DSN, beforeSend: filterCrashEvent });

/** The root component, mounted by the platform. */
export const App = crashReports.wrap(function App() {
  return (
    <AppProviders>
      <NavigationWrapper />
    </AppProviders>
  );
});
