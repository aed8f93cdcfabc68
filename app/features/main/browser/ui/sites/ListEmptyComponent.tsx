/*
 * Renders a centred icon with a title and an optional explanation below it, for a list that has
 * nothing to show.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Compass } from 'app/design-system/icons/Compass';

type ListEmptyComponentProps = Omit<ViewProps, 'children'> & {
  title: string;
  /**
   * Left out only if it is `undefined`. The other view props are applied last and can override the
   * padding.
   */
  description?: string;
};

/** Shown instead of an empty list of sites or tabs. */
export const ListEmptyComponent = ({ title, description, ...props }: ListEmptyComponentProps) => (
  <View alignItems="center" py="32" px="20" {...props}>
    <Compass size={64} color="icon-subdued" />
    <Text variant="body-m-strong" textAlign="center" mt="16">
      {title}
    </Text>
    {description !== undefined && (
      <Text variant="body-s" color="text-subdued" textAlign="center" mt="4">
        {description}
      </Text>
    )}
  </View>
);
