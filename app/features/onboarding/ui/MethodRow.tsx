/*
 * Lays out one row with an icon in a circle and two lines of text. The text column takes the width
 * that the circle leaves, so a long description wraps inside it.
 */
import { Text, View } from 'app/design-system';
import type { IconProps } from 'app/design-system/icons/IconProps';
import type { ComponentType } from 'react';

type MethodRowProps = {
  /**
   * The component itself, not an element, because the row sets its size, weight and color.
   */
  Icon: ComponentType<IconProps>;
  title: string;
  description: string;
};

/** An icon in a circle, beside a title and what there is to say about it. */
export function MethodRow({ Icon, title, description }: MethodRowProps) {
  return (
    <View flexDirection="row" alignItems="center" gap="12">
      <View
        width={40}
        height={40}
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        backgroundColor="surface-highlight-subdued"
      >
        <Icon size={16} weight="fill" color="blue-3" />
      </View>
      <View flex={1}>
        <Text variant="body-m">{title}</Text>
        <Text variant="body-s" color="text-subdued">
          {description}
        </Text>
      </View>
    </View>
  );
}
