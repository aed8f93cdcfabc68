/*
 * Shows the page's menu as an animated dialog above the address bar while the store's
 * `menuContextVisible` is true. The outer component reads that flag and mounts the box. The box
 * hands its view to `useModality`, whose callback sets the flag to false, which unmounts the box
 * again.
 */
import { Announced } from 'app/design-system/base/Announced';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import { ReanimatedView, type ReanimatedViewProps, View } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { SpringLayout } from 'app/design-system/motion/SpringLayout';
import { useModality } from 'app/platform/modality';
import { type ReactNode, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSpotlightContextMenu } from './useSpotlightMenu';

type SpotlightContextMenuProps = Omit<ReanimatedViewProps, 'children'> & { children: ReactNode };

/** The box of a page's menu. Its content is mounted each time the menu opens. */
export function SpotlightContextMenu(props: SpotlightContextMenuProps) {
  const [isOpen, setOpen] = useSpotlightContextMenu();
  return isOpen ? <MenuBox onCancel={() => setOpen(false)} {...props} /> : null;
}

/**
 * Kept apart from the component above so that `useModality` runs only while the menu is open, as a
 * hook can't be called conditionally. The caller's props are spread after the defaults and win:
 * `right={-24}` from `SpotlightInput` replaces `right={0}`.
 */
function MenuBox({
  onCancel,
  children,
  ...props
}: SpotlightContextMenuProps & { onCancel: () => void }) {
  const view = useRef<HostInstance>(null);
  useModality(view, useMemoizedFn(onCancel));
  return (
    <ReanimatedView
      entering={FadeInDown.duration(150)}
      exiting={FadeOutDown.duration(100)}
      layout={SpringLayout}
      position="absolute"
      right={0}
      minWidth={256}
      overflow="hidden"
      backgroundColor="background-default"
      borderWidth={1}
      borderColor="border-default"
      borderRadius="pop-over"
      {...props}
    >
      <View ref={view} role="dialog" aria-modal aria-label={appLabels.browserBar.menu}>
        <Announced content={appLabels.browserBar.menu} />
        {children}
      </View>
    </ReanimatedView>
  );
}
