import { StyledPressable } from 'app/design-system/base/View';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { useSpotlightContextMenu } from './useSpotlightMenu';

/** Covers the page while its menu is open. A press beside the menu closes the menu and doesn't reach the page. */
export function MenuContextOverlay() {
  const [isOpen, setOpen] = useSpotlightContextMenu();
  if (!isOpen) return null;
  return (
    <StyledPressable
      aria-label={commonLabel.close}
      focusable={false}
      position="absolute"
      top={0}
      right={0}
      bottom={0}
      left={0}
      onPress={() => setOpen(false)}
    />
  );
}
