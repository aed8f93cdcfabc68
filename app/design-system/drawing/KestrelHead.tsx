/*
 * Fills the outline with a paint of the surrounding `Scene`. The path is first shifted by -131,
 * -132 to centre it, then scaled: a `size` of 58 gives 58 / 208, about 0.28.
 */
import { Path } from 'react-native-svg';
import { kestrelOutline } from '../icons/kestrelOutline';
import { type Paint, usePaint } from './Scene';
import { At } from './shapes';

type KestrelHeadProps = { x: number; y: number; turn?: number; size: number; paint: Paint };

/** The kestrel's head, about as wide as `size`. */
export function KestrelHead({ size, paint, ...place }: KestrelHeadProps) {
  const fill = usePaint()(paint);
  return (
    <At {...place} scale={size / 208}>
      <Path transform="translate(-131 -132)" d={kestrelOutline} fill={fill} fillRule="evenodd" />
    </At>
  );
}
