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
  /** Called once with the image's most frequent colours, the most frequent first. */
  onColorSnapshot: (colors: string[]) => void;
}

/** Counts an image's colours in a hidden web page. The page is removed as soon as it has answered. */
export function ColorSnapshot({ uri, onColorSnapshot }: ColorSnapshotProps) {
  const picture = usePicture(uri);
  const [hasAnswered, setAnswered] = useState(false);
  const handleMessage = useLatestHandler((text: string) => {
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
  return <HiddenPage html={canvas2Html(picture)} onAnswer={handleMessage} />;
}

/** The image as a data URL: browsers don't let a page read the pixels of an image from another server. */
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
    if (!answer.ok) throw new Error(`The image request failed with status ${answer.status}`);
    return answer.blob();
  });
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
}
