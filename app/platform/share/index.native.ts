import { File, Paths } from 'expo-file-system';
import RNShare from 'react-native-share';
import type { Share } from './types';

const CLOSED = 'User did not share';
/** Android tells of the choice before the chosen app has read the file. */
const READING_MS = 60_000;

const remove = (file: File) => {
  if (file.exists) file.delete();
};

export const share: Share = {
  async saveText({ name, text, title, message }) {
    // The text may be a secret: its copy is ours, so that we can remove it.
    const file = new File(Paths.cache, `${name}.txt`);
    try {
      file.create({ overwrite: true });
      await file.write(text);
      await RNShare.open({
        url: file.uri,
        type: 'text/plain',
        saveToFiles: true,
        useInternalStorage: true,
        title,
        message,
      });
      setTimeout(remove, READING_MS, file);
      return true;
    } catch (error) {
      remove(file);
      if (error instanceof Error && error.message === CLOSED) return false;
      throw error;
    }
  },
};
