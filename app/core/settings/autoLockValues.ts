/**
 * Names four auto-lock delays in seconds and makes two minutes the default.
 */
export interface AutoLockDelay {
  /** Seconds; 0 stands for never. */
  value: number;
}

export const AUTOLOCK_VALUES = { '2min': 120, '5min': 300, '10min': 600, '30min': 1800 } as const;

export const DEFAULT_AUTOLOCK_VALUE: AutoLockDelay = { value: AUTOLOCK_VALUES['2min'] };
