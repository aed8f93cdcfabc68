import { useEffect, useState } from 'react';
import { requestInteractions } from './requestInteractions';

/** Turns true a moment after the screen has been drawn: time for what the eye doesn't look for first. */
export function useSettled(): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => requestInteractions(() => setIsSettled(true)), []);
  return isSettled;
}
