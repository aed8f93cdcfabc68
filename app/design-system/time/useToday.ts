import { appState } from 'app/platform/appState';
import { useEffect, useState } from 'react';

const readDay = () => new Date().toDateString();

/** Today's date. It re-renders the component at midnight, so that texts such as "Today" stay true. */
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
    // Timers stand still while a phone sleeps.
    const stop = appState.subscribe(status => status === 'active' && look());
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, []);
  return today;
}
