import { useEffect, useState } from 'react';

const readDay = () => new Date().toDateString();

/** The day it is. What says "Today" has to be written anew when it changes. */
export function useToday(): string {
  const [today, setToday] = useState(readDay);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each day waits for the next one.
  useEffect(() => {
    const untilTomorrow = new Date().setHours(24, 0, 1, 0) - Date.now();
    const timer = setTimeout(() => setToday(readDay()), untilTomorrow);
    return () => clearTimeout(timer);
  }, [today]);
  return today;
}
