/*
 * Renders one line of a menu, an icon and a label, and tints its background while it is pressed.
 */
import { Text } from 'app/design-system/base/Text';
import { StyledPressable, type StyledPressableProps } from 'app/design-system/base/View';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import type { ReactNode } from 'react';

type ContextMenuOptionProps = Omit<StyledPressableProps, 'children' | 'style'> & {
  /**
   * Rendered as it is. `color` applies to the label alone, so the icon has to bring its own.
   */
  icon: ReactNode;
  label: string;
  color?: ColorKey;
};

export function ContextMenuOption({
  icon,
  label,
  color = 'icon-default',
  ...props
}: ContextMenuOptionProps) {
  const pressed = useSorrel().colors['surface-plain-pressing'];
  // `props` come last and can override the layout. The type leaves out `style`, since another one
  // would replace the function that shows the press.
  return (
    <StyledPressable
      role="button"
      flexDirection="row"
      alignItems="center"
      gap="8"
      minHeight={44}
      px="20"
      py="12"
      style={({ pressed: isPressed }) => ({ backgroundColor: isPressed ? pressed : 'transparent' })}
      {...props}
    >
      {icon}
      <Text variant="body-m" color={color} numberOfLines={1}>
        {label}
      </Text>
    </StyledPressable>
  );
}
