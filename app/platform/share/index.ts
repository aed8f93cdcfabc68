import { download } from '../browser/download';
import type { Share } from './types';

const keep = (name: string, text: string) =>
  download(`${name}.txt`, new Blob([text], { type: 'text/plain' }));

export const share: Share = {
  async sendText(text) {
    keep('shared', text);
    return true;
  },
  async saveText({ name, text }) {
    keep(name, text);
    return true;
  },
  // Nothing to delete: the download is the only copy.
  clearUp: () => undefined,
};
