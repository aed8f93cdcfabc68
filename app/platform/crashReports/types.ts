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
  /** Gives the event to send, or null to drop it. */
  beforeSend: <Event extends CrashEvent>(event: Event, hint: CrashHint) => Event | null;
}

export interface CrashReports {
  start(options: CrashReportOptions): void;
  /** Notes the way to a crash. Takes the name alone: a route's parameters can hold secrets. */
  recordRoute(name: string): void;
  /** Makes the app crash, to see that such an end is reported. */
  crash(): void;
  /** Reports what was caught so that the wallet goes on. */
  report(error: unknown): void;
  /** Reports what the root component throws while drawing. */
  wrap<Props extends object>(component: ComponentType<Props>): ComponentType<Props>;
}
