import { View, type ViewProps } from '../base/View';

/** A frame for the icon above the title of a sheet or a screen. */
export const FramedIcon = (props: ViewProps) => (
  <View
    alignSelf="center"
    width={72}
    height={72}
    alignItems="center"
    justifyContent="center"
    borderRadius="20"
    backgroundColor="surface-subdued"
    {...props}
  />
);
