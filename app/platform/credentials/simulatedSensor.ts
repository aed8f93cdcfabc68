import { storage } from '../browser/storage';
import type { BiometryType } from './types';

interface SimulatedSensor {
  /** `null` is a device without a sensor, which asks for its passcode instead. */
  biometryType: BiometryType | null;
  /** The answer to each prompt. "ask" shows a dialog, or accepts where there is no page. */
  answer: 'ask' | 'accept' | 'refuse' | 'lockOut';
}

const KEY = 'simulated-sensor';
const initial: SimulatedSensor = { biometryType: 'Fingerprint', answer: 'ask' };

export function getSimulatedSensor(): SimulatedSensor {
  return { ...initial, ...JSON.parse(storage.getItem(KEY) ?? '{}') };
}

/** Simulates the user's answer and the device's sensor. Browser tests may write the same record to the storage. */
export function setSimulatedSensor(change: Partial<SimulatedSensor>) {
  storage.setItem(KEY, JSON.stringify({ ...getSimulatedSensor(), ...change }));
}
