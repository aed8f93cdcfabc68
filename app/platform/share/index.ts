import type { Share } from './types';

function download(name: string, text: string): void {
  const url = URL.createObjectURL(new Blob([text], { type: 'text/plain' }));
  const link = document.createElement('a');
  link.href = url;
  link.download = `${name}.txt`;
  link.click();
  URL.revokeObjectURL(url);
}

export const share: Share = {
  async sendText(text) {
    download('shared', text);
    return true;
  },
  async saveText({ name, text }) {
    download(name, text);
    return true;
  },
};
