import { storage } from '../browser/storage';
import type { BiometryType } from './types';

interface SimulatedSensor {
  /** Null is a device without a sensor, which asks for its passcode instead. */
  biometryType: BiometryType | null;
  /** What happens at a prompt. "ask" draws it; where there is no page to draw on, it accepts. */
  answer: 'ask' | 'accept' | 'refuse' | 'lockOut';
}

const KEY = 'simulated-sensor';
const initial: SimulatedSensor = { biometryType: 'Fingerprint', answer: 'ask' };

export function getSimulatedSensor(): SimulatedSensor {
  return { ...initial, ...JSON.parse(storage.getItem(KEY) ?? '{}') };
}

/** Plays the person and the device. A browser test may write the same record into the storage. */
export function setSimulatedSensor(change: Partial<SimulatedSensor>) {
  storage.setItem(KEY, JSON.stringify({ ...getSimulatedSensor(), ...change }));
}
