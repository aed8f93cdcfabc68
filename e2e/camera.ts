/*
 * Feeds a still picture to the browser's fake camera through a video file, whose path the launch
 * and the drawing share. The launch passes that path to the browser and removes the file at the
 * end; in between, a test turns a picture into raw video frames and writes them there. The process
 * id in the path keeps parallel workers from overwriting each other's film. Picking a photo
 * doesn't touch the film, but goes through the browser's file chooser.
 */
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { LaunchOptions, Page } from '@playwright/test';
import { button } from './onScreen.ts';
import type { World } from './startWorld.ts';

/** The video that the browser's fake camera plays. */
const film = resolve(`build/camera-${process.pid}.y4m`);

type Use = (options: LaunchOptions) => Promise<void>;

/** Launches a browser whose fake camera sees the image from `showToCamera`. Pass this to `test.use`. */
export async function launchWithCamera({ world }: { world: World }, use: Use): Promise<void> {
  const { launchOptions } = world;
  const camera = [
    '--use-fake-device-for-media-stream',
    `--use-file-for-fake-video-capture=${film}`,
  ];
  // Spreading the old arguments keeps those that the world already needs. What follows `use` is
  // the teardown, and `force` lets it pass when no picture was shown and the file doesn't exist.
  await use({ ...launchOptions, args: [...launchOptions.args, ...camera] });
  rmSync(film, { force: true });
}

const FILM = { width: 640, height: 480 };

/** Shows an image file to the fake camera. */
export async function showToCamera(page: Page, picture: string): Promise<void> {
  const source = `data:image/*;base64,${readFileSync(picture, 'base64')}`;
  const pixels = await page.evaluate(
    async ({ source, width, height }) => {
      const image = new Image();
      image.src = source;
      await image.decode();
      const canvas = new OffscreenCanvas(width, height).getContext('2d');
      if (!canvas) throw new Error('The browser has no canvas context');
      canvas.fillStyle = 'gray';
      canvas.fillRect(0, 0, width, height);
      // Centres a square in the frame: (640 − 340) / 2 = 150 and (480 − 340) / 2 = 70. The gray
      // around it stays as a margin.
      canvas.drawImage(image, 150, 70, 340, 340);
      // Keeps one byte of the four per pixel, the green one at index 1, 5, 9 and so on, and uses
      // it as the brightness. That makes 640 × 480 = 307,200 values.
      return [
        ...canvas.getImageData(0, 0, width, height).data.filter((_, index) => index % 4 === 1),
      ];
    },
    { source, ...FILM },
  );
  // In 4:2:0 video, each of the two colour planes has a quarter as many values as there are
  // pixels, so both together take half: 153,600 bytes. The value 128 stands for no colour, which
  // makes the film gray.
  const colors = Buffer.alloc(pixels.length / 2, 128);
  const frame = [Buffer.from('FRAME\n'), Buffer.from(pixels), colors];
  const head = `YUV4MPEG2 W${FILM.width} H${FILM.height} F10:1 Ip A1:1 C420mpeg2\n`;
  writeFileSync(film, Buffer.concat([Buffer.from(head), ...frame, ...frame]));
}

/** Gives the scanner a picture from the device's photos. */
export async function pickPhoto(page: Page, picture: string): Promise<void> {
  // Listening starts before the click, or the event could pass unnoticed. The promise is awaited
  // only afterwards, because the click is what fulfils it.
  const choosing = page.waitForEvent('filechooser');
  await button(page, 'Photos').click();
  await (await choosing).setFiles(picture);
}
