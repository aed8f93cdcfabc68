import { memo } from 'react';
import { View, type ViewProps } from '../base/View';
import { MarblePicture } from './MarblePicture';

type MarbleAvatarProps = Omit<ViewProps, 'children'> & {
  /** What the picture is made of: an address as it is stored, in lower case. */
  name: string;
  size?: number;
};

/** The picture that stands for an address: blurred shapes in colours that follow from its text. */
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
