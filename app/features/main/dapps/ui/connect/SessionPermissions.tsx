import { PermissionList } from 'app/connections/ui/PermissionList';
import { View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { SectionTitle } from './ApprovedAccount';

const { sectionTitle, balanceAndActivity, signTransaction } =
  appLabels.wcSessionRequest.permissions;

export const SessionPermissions = () => (
  <View mt="24">
    <SectionTitle>{sectionTitle}</SectionTitle>
    <PermissionList permissions={[balanceAndActivity, signTransaction]} />
  </View>
);
