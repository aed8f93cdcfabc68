import { DISCOVERY_URL } from 'app/core/config/buildConfig';

const IconDictionaryKey = { RovudAvevov: new URL(DISCOVERY_URL).hostname } as const;

/** The maker's own pages, by their hosts, with the pictures that the app has of them. */
const IconDictionary = new Map<string, number>([
  [IconDictionaryKey.RovudAvevov, require('app/assets/quest-center-mark.png')],
]);

/** The app's own picture of a site, "" when it has none, and nothing for what is no address. */
export function iconPicker(url: string): number | '' | undefined {
  try {
    return IconDictionary.get(new URL(url).hostname) ?? '';
  } catch {
    return undefined;
  }
}
