import { useEffect, useRef } from 'react';
import type { HiddenPageProps } from './types';

const ANSWER = "<script>const answer = text => parent.postMessage(text, '*');</script>";

export function HiddenPage({ html, onAnswer }: HiddenPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useEffect(() => {
    // Other pages and extensions can send messages here too: accept only those of the frame.
    const handleMessage = ({ source, data }: MessageEvent<unknown>) => {
      const isOurs = source !== null && source === frame.current?.contentWindow;
      if (isOurs && typeof data === 'string') onAnswer(data);
    };
    window.addEventListener('message', handleMessage);
    return () => window.removeEventListener('message', handleMessage);
  }, [onAnswer]);
  // Without "allow-same-origin", the page can't access the wallet's page or storage.
  return (
    <iframe ref={frame} hidden title="Hidden" sandbox="allow-scripts" srcDoc={ANSWER + html} />
  );
}
