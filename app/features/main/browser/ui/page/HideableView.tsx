import { View, type ViewProps } from 'app/design-system/base/View';
import { device } from 'app/platform/device';

/** On iPhones, React Native deletes everything below `display: 'none'`, also web pages. */
const HIDDEN: ViewProps = device.isIOS
  ? { 'aria-hidden': true, style: { opacity: 0, pointerEvents: 'none' } }
  : { style: { display: 'none' } };

interface HideableViewProps extends Omit<ViewProps, 'style'> {
  isHidden: boolean;
}

/** Hides web pages, and keeps them loaded. Animations belong inside: they set the opacity themselves. */
export const HideableView = ({ isHidden, ...props }: HideableViewProps) => (
  // Without `collapsable={false}`, each change would move the pages to another native parent.
  <View collapsable={false} {...props} {...(isHidden && HIDDEN)} />
);
