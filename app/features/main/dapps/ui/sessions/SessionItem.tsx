/*
 * Draws one connected dApp as a card: logo, name and host, then an icon for the way it connected
 * and the time of its last activity. The name and host are worked out once in `SessionItem` and
 * then shared with `Menu`, which is rendered only if there is an `onDisconnect`. `Menu` holds the
 * popover's ref, opens it from the three dots and calls `onDisconnect` from its one entry.
 */
import { readName } from 'app/connections/readName';
import { ClientLogo } from 'app/connections/ui/ClientLogo';
import { HostText } from 'app/connections/ui/HostText';
import { Text, View } from 'app/design-system';
import { DeviceMobile } from 'app/design-system/icons/DeviceMobile';
import { DotsThreeOutlineVertical } from 'app/design-system/icons/DotsThreeOutlineVertical';
import { Plugs } from 'app/design-system/icons/Plugs';
import { Walletconnect } from 'app/design-system/icons/Walletconnect';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { LayerLabel } from 'app/design-system/sheet/ModalLayer';
import { formatDateTime } from 'app/design-system/time/formatDateTime';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { ConnectMethod, type Session } from 'kits/dapp';
import { nameSite } from '../../rules/nameSite';

const label = appLabels.connectedDApps;
/**
 * Used as the card's minimum height, so larger text can still make a card taller than 95.
 */
export const ITEM_HEIGHT = 95;
/** The style of the host if there is no name above it. */
const ALONE = { variant: 'body-m-strong', color: 'text-default' } as const;

interface SessionItemProps {
  session: Session;
  /** `undefined` for a dApp that the user can't disconnect. */
  onDisconnect?: () => void;
}

export function SessionItem({ session, onDisconnect }: SessionItemProps) {
  // `createdAt` stands in only if `lastActiveTime` is `undefined`, so a session that hasn't been
  // used yet shows the time at which it was created.
  const { metadata, chainIds, connectMethod, createdAt, lastActiveTime = createdAt } = session;
  const host = nameSite(metadata.origin);
  // Without a name, the host moves up: it takes the stronger `ALONE` style and also names the
  // menu.
  const name = readName(metadata.name);
  // Any other connect method gets the WalletConnect icon, so a new method needs its own case here.
  const isInjected = connectMethod === ConnectMethod.INJECTED;
  return (
    <View
      minHeight={ITEM_HEIGHT}
      justifyContent="center"
      gap="8"
      p="12"
      borderRadius="16"
      backgroundColor="surface-subdued"
    >
      <View flexDirection="row" alignItems="center" gap="12">
        <ClientLogo uri={metadata.icons[0]} size={36} chainId={chainIds[0]} />
        <View flex={1}>
          {name && (
            <Text variant="body-m-strong" numberOfLines={1}>
              {name}
            </Text>
          )}
          <HostText {...(name ? { variant: 'body-s' } : ALONE)}>{host}</HostText>
        </View>
        {onDisconnect && <Menu name={name ?? host} onDisconnect={onDisconnect} />}
      </View>
      <View flexDirection="row" alignItems="center" gap="8">
        {isInjected ? (
          <DeviceMobile size={16} color="icon-subdued" />
        ) : (
          <Walletconnect size={16} color="icon-subdued" />
        )}
        <Text variant="body-xs" color="text-subdued">
          {formatString(label.activeOn, formatDateTime(lastActiveTime))}
        </Text>
      </View>
    </View>
  );
}

function Menu({ name, onDisconnect }: { name: string; onDisconnect: () => void }) {
  const menu = usePopOver();
  // Serves twice: screen readers read it for the icon-only button, and it labels the opened
  // popover.
  const title = `Options of ${name}`;
  return (
    <PopOver
      ref={menu}
      anchor={
        <StyledTouchableOpacity accessibilityLabel={title} onPress={() => menu.current?.pop()}>
          <DotsThreeOutlineVertical size={20} color="icon-subdued" />
        </StyledTouchableOpacity>
      }
    >
      <LayerLabel>{title}</LayerLabel>
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        gap="8"
        p="16"
        onPress={() => {
          // The menu closes first, while it is sure to be mounted: disconnecting may take this
          // item out of the list, and the menu with it.
          menu.current?.close();
          onDisconnect();
        }}
      >
        <Plugs size={20} />
        <Text variant="body-s">{label.disconnect}</Text>
      </StyledTouchableOpacity>
    </PopOver>
  );
}
