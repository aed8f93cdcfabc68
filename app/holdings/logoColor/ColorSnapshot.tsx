import { useLatestHandler } from 'app/design-system/base/hooks';
import { HiddenPage } from 'app/platform/hiddenPage';
import { withinTime } from 'kits/withinTime';
import { useEffect, useState } from 'react';
import { z } from 'zod';
import { canvas2Html } from './canvas2Html';

const $answer = z.union([
  z.object({ payload: z.array(z.string().regex(/^#[0-9a-f]{6}$/)) }),
  z.object({ error: z.string() }),
]);

interface ColorSnapshotProps {
  uri: string;
  /** Told once which colours the picture has most of, the most frequent first. */
  onColorSnapshot: (colors: string[]) => void;
}

/** Counts a picture's colours in a page of its own, which is gone as soon as it has answered. */
export function ColorSnapshot({ uri, onColorSnapshot }: ColorSnapshotProps) {
  const picture = usePicture(uri);
  const [hasAnswered, setAnswered] = useState(false);
  const hear = useLatestHandler((text: string) => {
    setAnswered(true);
    try {
      const answer = $answer.parse(JSON.parse(text));
      if ('error' in answer) throw new Error(answer.error);
      onColorSnapshot(answer.payload);
    } catch (error) {
      Log.debug('ColorSnapshot', error);
    }
  });
  if (picture === undefined || hasAnswered) return null;
  return <HiddenPage html={canvas2Html(picture)} onAnswer={hear} />;
}

/** A picture's content as an address, so that a page without access to anything can draw it. */
function usePicture(uri: string): string | undefined {
  const [picture, setPicture] = useState<string>();
  useEffect(() => {
    let isCurrent = true;
    readPicture(uri).then(
      content => isCurrent && setPicture(content),
      error => Log.error('ColorSnapshot | useImage error: ', error),
    );
    return () => {
      isCurrent = false;
    };
  }, [uri]);
  return picture;
}

const LIMIT_MS = 30_000;

async function readPicture(uri: string): Promise<string> {
  const content = await withinTime(LIMIT_MS, async signal => {
    const answer = await fetch(uri, { signal });
    if (!answer.ok) throw new Error(`Asked for a picture, the server answered ${answer.status}`);
    return answer.blob();
  });
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}
