/*
 * Renders a warning box with an icon and fixed texts from the app's labels. It holds no state, and
 * the caller only adjusts the box.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';

const texts = appLabels.unlock.tooManyAttemptsError;

/** Says that the system takes no more fingers or faces for a while. */
export function TooManyAttemptsError(props: Omit<ViewProps, 'children'>) {
  // `props` come after the defaults, so a caller can replace the padding or the colour. The title
  // is cut after one line, the description after four.
  return (
    <View
      role="alert"
      flexDirection="row"
      gap="12"
      p="16"
      borderRadius="card"
      backgroundColor="surface-warning"
      {...props}
    >
      <Warning size={24} color="icon-warning" weight="fill" />
      <View flex={1} gap="4">
        <Text variant="body-s-strong" numberOfLines={1}>
          {texts.title}
        </Text>
        <Text variant="body-s" color="text-subdued" numberOfLines={4}>
          {texts.description}
        </Text>
      </View>
    </View>
  );
}
