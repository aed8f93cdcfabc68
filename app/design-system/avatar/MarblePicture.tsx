/*
 * In browsers, the avatar is a plain image whose data URL holds the SVG that `createAvatarMarble`
 * draws for the name.
 */
import { createAvatarMarble } from './marble';

export type MarblePictureProps = { name: string; size: number };

/** The avatar in browsers: an SVG. */
export const MarblePicture = ({ name, size }: MarblePictureProps) => (
  <img
    alt=""
    draggable={false}
    width={size}
    height={size}
    src={`data:image/svg+xml,${encodeURIComponent(createAvatarMarble({ name, size }))}`}
  />
);
