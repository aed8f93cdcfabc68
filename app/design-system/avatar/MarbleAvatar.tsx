import { memo } from 'react';
import { View, type ViewProps } from '../base/View';
import { MarblePicture } from './MarblePicture';

type MarbleAvatarProps = Omit<ViewProps, 'children'> & {
  /** An account's address as it is stored, in lower case. Other capitals would give another image. */
  name: string;
  size?: number;
};

/** The image of an address: blurred shapes whose colours and rotation follow from its text. */
export const MarbleAvatar = memo(function MarbleAvatar({
  name,
  size = 40,
  ...props
}: MarbleAvatarProps) {
  return (
    <View width={size} height={size} aria-hidden {...props}>
      <MarblePicture name={name.replace(/^kestrel:/, '0x')} size={size} />
    </View>
  );
});
