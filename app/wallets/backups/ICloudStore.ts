import { cloudDocuments } from 'app/platform/cloudDocuments';
import { waitAtMost } from 'kits/waitAtMost';
import { CloudError, type CloudStore } from './CloudStore';

const FOLDER = 'BackupKeys';
const LIMIT_MS = 60_000;

/**
 * Rejects if iCloud doesn't respond in time. Since iOS 17, the system downloads a file while it is read, however long
 * that takes.
 */
function withICloud<Answer>(task: () => Promise<Answer>): Promise<Answer> {
  const run = async () => {
    if (!(await cloudDocuments.isAvailable())) throw new CloudError('ICLOUD_NOT_AVAILABLE');
    return task();
  };
  return waitAtMost(LIMIT_MS, run(), () => {
    throw new Error('iCloud does not respond');
  });
}

/** The app's own folder in iCloud, hidden from the Files app. It needs no sign-in: the phone itself is signed in. */
export const iCloudStore: CloudStore = {
  listFiles: options =>
    withICloud(async () => {
      const names = await cloudDocuments.list(`/${FOLDER}`, options);
      return names.map(name => ({ path: `/${name}` }));
    }),
  readFile: ({ path }) => withICloud(() => cloudDocuments.read(`/${FOLDER}${path}`)),
  writeFile: (name, text) =>
    withICloud(async () => {
      await cloudDocuments.write(`/${FOLDER}/${name}`, text);
      return { path: `/${name}` };
    }),
  deleteFile: ({ path }) => withICloud(() => cloudDocuments.remove(`/${FOLDER}${path}`)),
  getCloudInfo: () => undefined,
};
