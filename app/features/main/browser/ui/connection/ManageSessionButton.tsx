import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { readHost } from 'kits/dapp';
import { Keyboard } from 'react-native';
import { useScreenSheet } from '../sites/useScreenSheet';
import { useWebMetadata } from '../sites/useSites';
import { ConnectionManagementModal } from './ConnectionManagementModal';
import { useConnection } from './useConnection';

interface ManageSessionButtonProps {
  /** Of the page in front. */
  url?: string;
  /** Called before the sheet opens. */
  onPress: () => void;
}

/** Shows with which account and on which network the page in front works, and opens the sheet that changes it. */
export function ManageSessionButton({ url, onPress }: ManageSessionButtonProps) {
  const sheet = useScreenSheet();
  const { session, address, chain } = useConnection(url);
  const site = useWebMetadata(url);
  return (
    <>
      <StyledTouchableOpacity
        alignItems="flex-end"
        justifyContent="center"
        accessibilityLabel={appLabels.connectionManagement.title}
        onPress={() => {
          onPress();
          sheet.current?.present();
          Keyboard.dismiss();
        }}
      >
        <MarbleAvatar name={address} size={34} />
        <View
          position="absolute"
          right={-5}
          bottom={-5}
          width={20}
          height={20}
          borderRadius="circle"
          overflow="hidden"
        >
          <ChainBadge chainConfig={chain} size={20} />
        </View>
      </StyledTouchableOpacity>
      {/* What is chosen for a page must not become another's when the page leaves meanwhile. */}
      <ConnectionManagementModal key={readHost(url)} ref={sheet} session={session} site={site} />
    </>
  );
}
