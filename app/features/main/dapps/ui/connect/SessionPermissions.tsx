import { Text, View } from 'app/design-system';
import { Check } from 'app/design-system/icons/Check';
import appLabels from 'app/design-system/labels/appLabels';
import { SectionTitle } from './ApprovedAccount';

const { sectionTitle, balanceAndActivity, signTransaction } =
  appLabels.wcSessionRequest.permissions;

/** What a connected dApp may do. */
export const SessionPermissions = () => (
  <View mt="24">
    <SectionTitle>{sectionTitle}</SectionTitle>
    <View gap="12" p="16" borderRadius="12" backgroundColor="surface-subdued">
      {[balanceAndActivity, signTransaction].map(permission => (
        <View key={permission} flexDirection="row" alignItems="center" gap="8">
          <Check size={16} color="icon-success" />
          <Text variant="body-s" flex={1}>
            {permission}
          </Text>
        </View>
      ))}
    </View>
  </View>
);
