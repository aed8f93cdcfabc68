import { useEffect, useRef } from 'react';
import type { HiddenPageProps } from './types';

const ANSWER = "<script>const answer = text => parent.postMessage(text, '*');</script>";

export function HiddenPage({ html, onAnswer }: HiddenPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    // Every page and extension may send messages here: only the frame's own count.
    const hear = ({ source, data }: MessageEvent<unknown>) => {
      const isOurs = source !== null && source === frame.current?.contentWindow;
      if (isOurs && typeof data === 'string') onAnswer(data);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [onAnswer]);
  // Without "allow-same-origin", so that the page reaches nothing of the wallet's.
  return (
    <iframe ref={frame} hidden title="Hidden" sandbox="allow-scripts" srcDoc={ANSWER + html} />
  );
}
