import { cloudDocuments } from 'app/platform/cloudDocuments';
import { waitAtMost } from 'kits/waitAtMost';
import { CloudError, type CloudStore } from './CloudStore';

const FOLDER = 'BackupKeys';
const LIMIT_MS = 60_000;

/**
 * Rejects if iCloud doesn't respond in time. Since iOS 17, the system downloads a file while it is read, however long
 * that takes.
 */
function withinLimit<Answer>(question: () => Promise<Answer>): Promise<Answer> {
  const asked = async () => {
    if (!(await cloudDocuments.isAvailable())) throw new CloudError('ICLOUD_NOT_AVAILABLE');
    return question();
  };
  return waitAtMost(LIMIT_MS, asked(), () => {
    throw new Error('iCloud does not respond');
  });
}

/** The app's own folder in iCloud, hidden from the Files app. It needs no sign-in: the phone itself is signed in. */
export const iCloudStore: CloudStore = {
  listFiles: options =>
    withinLimit(async () => {
      const names = await cloudDocuments.list(`/${FOLDER}`, options);
      return names.map(name => ({ path: `/${name}` }));
    }),
  readFile: ({ path }) => withinLimit(() => cloudDocuments.read(`/${FOLDER}${path}`)),
  writeFile: (name, text) =>
    withinLimit(async () => {
      await cloudDocuments.write(`/${FOLDER}/${name}`, text);
      return { path: `/${name}` };
    }),
  deleteFile: ({ path }) => withinLimit(() => cloudDocuments.remove(`/${FOLDER}${path}`)),
  getCloudInfo: () => undefined,
};
