import { cloudDocuments } from 'app/platform/cloudDocuments';
import { CloudError, type CloudStore } from './CloudStore';

const FOLDER = 'BackupKeys';

async function requireCloud(): Promise<void> {
  if (!(await cloudDocuments.isAvailable())) throw new CloudError('ICLOUD_NOT_AVAILABLE');
}

/** The app's own folder in iCloud, out of sight of its Files app. The phone has signed in itself. */
export const iCloudStore: CloudStore = {
  async listFiles(options) {
    await requireCloud();
    const names = await cloudDocuments.list(`/${FOLDER}`, options);
    return names.map(name => ({ path: `/${name}` }));
  },
  async readFile({ path }) {
    await requireCloud();
    return cloudDocuments.read(`/${FOLDER}${path}`);
  },
  async writeFile(name, text) {
    await requireCloud();
    await cloudDocuments.write(`/${FOLDER}/${name}`, text);
    return { path: `/${name}` };
  },
  async deleteFile({ path }) {
    await requireCloud();
    await cloudDocuments.remove(`/${FOLDER}${path}`);
  },
  getCloudInfo: () => undefined,
};
