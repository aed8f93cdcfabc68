import { View, type ViewProps } from '../base/View';

/** A small round badge at the lower right corner of an image. */
export const CornerBadge = ({ size, ...props }: ViewProps & { size: number }) => (
  <View
    position="absolute"
    right={-4}
    bottom={-4}
    width={size}
    height={size}
    alignItems="center"
    justifyContent="center"
    borderRadius="circle"
    backgroundColor="background-default"
    {...props}
  />
);
