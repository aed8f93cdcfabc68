import { captureException, init, nativeCrash, setContext, wrap } from '@sentry/react-native';
import type { ComponentType } from 'react';
import { addToTrail, withoutBreadcrumbs } from './routeTrail';
import type { CrashReports } from './types';

let isStarted = false;

export const crashReports: CrashReports = {
  start({ dsn, beforeSend }) {
    if (!dsn) return;
    init({ dsn, beforeSend, ...withoutBreadcrumbs });
    isStarted = true;
  },
  recordRoute(name) {
    if (isStarted) setContext('routes', addToTrail(name));
  },
  crash: nativeCrash,
  report(error) {
    if (isStarted) captureException(error);
  },
  wrap<Props extends object>(component: ComponentType<Props>) {
    if (!isStarted) return component;
    return wrap(component as ComponentType<Record<string, unknown>>) as ComponentType<Props>;
  },
};
