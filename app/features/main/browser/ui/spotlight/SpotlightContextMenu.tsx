import { ReanimatedView, type ReanimatedViewProps } from 'app/design-system/base/View';
import { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSpotlightContextMenu } from './useSpotlightMenu';

/** The box of a page's menu. Its content is made anew at each opening. */
export function SpotlightContextMenu(props: ReanimatedViewProps) {
  const [isOpen] = useSpotlightContextMenu();
  if (!isOpen) return null;
  return (
    <ReanimatedView
      entering={FadeInDown.duration(150)}
      exiting={FadeOutDown.duration(100)}
      position="absolute"
      right={0}
      minWidth={256}
      overflow="hidden"
      backgroundColor="background-default"
      borderWidth={1}
      borderColor="border-default"
      borderRadius="pop-over"
      {...props}
    />
  );
}
