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
  /** The URL of the page in front. */
  url?: string;
  /** Called before the sheet opens. */
  onPress: () => void;
}

/** Shows the account and the network that the page in front uses, and opens the sheet that changes them. */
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
      {/* The key resets the sheet when another host is shown, so that a choice for one page is never applied to the
          next. */}
      <ConnectionManagementModal key={readHost(url)} ref={sheet} session={session} site={site} />
    </>
  );
}
