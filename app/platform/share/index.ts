import type { Share } from './types';

export const share: Share = {
  async saveText({ name, text }) {
    const url = URL.createObjectURL(new Blob([text], { type: 'text/plain' }));
    const link = document.createElement('a');
    link.href = url;
    link.download = `${name}.txt`;
    link.click();
    URL.revokeObjectURL(url);
    return true;
  },
};
