import { appState } from 'app/platform/appState';
import { useEffect, useState } from 'react';

const readDay = () => new Date().toDateString();

/** The day it is. What says "Today" has to be written anew when it changes. */
export function useToday(): string {
  const [today, setToday] = useState(readDay);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const look = () => {
      setToday(readDay());
      clearTimeout(timer);
      timer = setTimeout(look, new Date().setHours(24, 0, 1, 0) - Date.now());
    };
    look();
    // While a phone sleeps its timers stand still.
    const stop = appState.subscribe(status => status === 'active' && look());
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, []);
  return today;
}
