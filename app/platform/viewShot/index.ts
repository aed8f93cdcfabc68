import type { ViewShot } from './types';

export const viewShot: ViewShot = {
  async capture({ current }, width) {
    const view = current as unknown as HTMLElement | null;
    if (!view) throw new Error('There is no view to picture');
    // No browser lets one site draw what another shows in a frame.
    if (view.querySelector('iframe')) throw new Error('The page of a frame has no picture');
    const { domToPng } = await import('modern-screenshot');
    return domToPng(view, { scale: width / view.offsetWidth });
  },
};
