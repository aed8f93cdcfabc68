/*
 * Shows the time left until `end` and calls `onFinished` once that moment is reached.
 */
import { TextNumber, type TextNumberProps } from 'app/amounts/TextNumber';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { dateTime } from 'app/design-system/time/dateTime';
import { useEffect, useState } from 'react';

const TICK_MS = 1000;

type DurationCounterProps = Omit<TextNumberProps, 'children'> & {
  /** Milliseconds since the epoch. */
  end: number;
  prefix: string;
  onFinished: () => void;
};

/** Counts down to `end`. Each tick reads the clock, because timers stop while a phone sleeps. */
export function DurationCounter({ end, prefix, onFinished, ...props }: DurationCounterProps) {
  const [now, setNow] = useState(Date.now);
  const finish = useLatestHandler(onFinished);
  useEffect(() => {
    const tick = () => {
      setNow(Date.now());
      // The interval goes on after the end, so `onFinished` may be called again each second until
      // `end` changes or the counter unmounts.
      if (Date.now() >= end) finish();
    };
    // Runs at once, so an `end` in the past is reported without a second's delay.
    tick();
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [end, finish]);
  // Rounds up to whole seconds: 1500 ms left shows 00:02, and 00:00 appears only when the time is
  // over.
  const left = Math.max(Math.ceil((end - now) / TICK_MS) * TICK_MS, 0);
  return (
    <TextNumber role="timer" {...props}>
      {prefix + dateTime.duration(left).format('mm:ss')}
    </TextNumber>
  );
}
