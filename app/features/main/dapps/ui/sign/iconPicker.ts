import { DISCOVERY_URL } from 'app/core/config/buildConfig';

const IconDictionaryKey = { RovudAvevov: new URL(DISCOVERY_URL).hostname } as const;

/** The app's icons for Kestrel's own pages, by host. */
const IconDictionary = new Map<string, number>([
  [IconDictionaryKey.RovudAvevov, require('app/assets/quest-center-mark.png')],
]);

/** The app's own icon for a site, "" if there is none, or `undefined` if the URL is invalid. */
export function iconPicker(url: string): number | '' | undefined {
  try {
    return IconDictionary.get(new URL(url).hostname) ?? '';
  } catch {
    return undefined;
  }
}
