import { addBreadcrumb, init, wrap } from '@sentry/react-native';
import type { ComponentType } from 'react';
import { keepRoutesOnly, toBreadcrumb } from './routeBreadcrumbs';
import type { CrashReports } from './types';

let isStarted = false;

export const crashReports: CrashReports = {
  start({ dsn, beforeSend }) {
    if (!dsn) return;
    init({ dsn, beforeSend, beforeBreadcrumb: keepRoutesOnly });
    isStarted = true;
  },
  recordRoute(name) {
    if (isStarted) addBreadcrumb(toBreadcrumb(name));
  },
  wrap<Props extends object>(component: ComponentType<Props>) {
    if (!isStarted) return component;
    return wrap(component as ComponentType<Record<string, unknown>>) as ComponentType<Props>;
  },
};
