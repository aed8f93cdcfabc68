import type { ComponentType } from 'react';

interface CrashEvent {
  level?: string;
}

interface CrashHint {
  /** What was thrown. */
  originalException?: unknown;
}

export interface CrashReportOptions {
  /** Where reports go. Nothing is loaded or sent while it is empty. */
  dsn: string;
  /** Returns the event to send, or `null` to drop it. */
  beforeSend: <Event extends CrashEvent>(event: Event, hint: CrashHint) => Event | null;
}

export interface CrashReports {
  start(options: CrashReportOptions): void;
  /** Adds a route to later crash reports. Pass only its name: parameters can contain secrets. */
  recordRoute(name: string): void;
  /** Crashes the app, to test that crashes are reported. */
  crash(): void;
  report(error: unknown): void;
  /** Reports errors that the root component throws while rendering. */
  wrap<Props extends object>(component: ComponentType<Props>): ComponentType<Props>;
}
