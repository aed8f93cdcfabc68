/*
 * Lists permissions in a padded box, one row each with a check mark, in the order given.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Check } from 'app/design-system/icons/Check';

/**
 * Each text is also the React key of its row, so no text may occur twice.
 */
type PermissionListProps = Omit<ViewProps, 'children'> & { permissions: string[] };

export const PermissionList = ({ permissions, ...props }: PermissionListProps) => (
  <View gap="12" p="16" borderRadius="12" backgroundColor="surface-subdued" {...props}>
    {permissions.map(permission => (
      <View key={permission} flexDirection="row" alignItems="center" gap="8">
        <Check size={16} color="icon-success" />
        <Text variant="body-s" flex={1}>
          {permission}
        </Text>
      </View>
    ))}
  </View>
);
