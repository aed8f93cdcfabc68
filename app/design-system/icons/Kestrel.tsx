/*
 * Fills the outline shared with `KestrelLogo` with one theme colour.
 */
import { DrawnIcon } from './DrawnIcon';
import type { IconProps } from './IconProps';
import { kestrelOutline } from './kestrelOutline';

export function Kestrel(props: IconProps) {
  return <DrawnIcon {...props} solid={kestrelOutline} />;
}
