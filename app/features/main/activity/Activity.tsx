/*
 * Shows the account's activity as a paginated list under a header that also switches the network.
 * One shared value, `contentOffset`, ties the parts together: the list writes its scroll position
 * to it, a network change resets it, and the header, the renewal hook and the back-to-top button
 * receive it. A network can also be requested through the route; it is applied while the tab has
 * focus and then cleared from the params.
 */
import { type RouteProp, useFocusEffect, useRoute } from '@react-navigation/native';
import { getChainConfigById } from 'app/chains/state/readChains';
import {
  CurrentNetworkDropdown,
  type CurrentNetworkDropdownHandle,
} from 'app/chains/ui/CurrentNetworkDropdown';
import { useRenewal } from 'app/core/api/useRenewal';
import { Back2TopButton } from 'app/core/navigation/Back2TopButton';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import type { HomeParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, Text, useSorrel } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import appLabels from 'app/design-system/labels/appLabels';
import { RefreshControl } from 'app/platform/refreshControl';
import { ActivitySectionList } from 'app/transactions/activity/ui/ActivitySectionList';
import { usePaginatedActivitySections } from 'app/transactions/activity/ui/useActivities';
import { MARBLE_HEADER_HEIGHT, MarbleHeader } from 'app/wallets/ui/MarbleHeader';
import { type ComponentRef, useCallback, useRef, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';

/**
 * Room for the header that lies over the list, plus a gap of 16. The list's padding and the
 * refresh spinner both use it, so that neither starts behind the header.
 */
const BELOW_HEADER = MARBLE_HEADER_HEIGHT + 16;

/** The home tab with all that the account did on the current network. */
export function Activity() {
  const navigation = useCompositedMainNavigation();
  const view = useRef<ComponentRef<typeof ActivitySectionList>>(null);
  // A shared value instead of state, so that scrolling does not re-render the list.
  const contentOffset = useSharedValue(0);
  const list = usePaginatedActivitySections();
  // Covers just a pull by the user. `useRenewal` gets `list.refresh` directly, so a renewal does
  // not turn on this spinner.
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    await list.refresh();
    setRefreshing(false);
  };
  useRenewal(list.refresh, contentOffset);
  const open = useLatestHandler(({ sigId }: { sigId: string }) =>
    navigation.navigate('ActivityDetails', { sigId }),
  );
  const scrollToTop = () => {
    // An empty list has no section 0 to scroll to.
    if (list.sections.length === 0) return;
    view.current?.scrollToLocation({ sectionIndex: 0, itemIndex: 0 });
  };
  return (
    <ScreenBox px="0" edges={['top']}>
      {/* Placed before the list, which loads more and more, so that keyboard users can reach it. */}
      <ActivityHeader contentOffset={contentOffset} />
      <ActivitySectionList
        ref={view}
        list={list}
        onPressActivity={open}
        onEndReachedThreshold={0.3}
        onScroll={({ nativeEvent }) => {
          contentOffset.value = nativeEvent.contentOffset.y;
        }}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={refresh}
            progressViewOffset={BELOW_HEADER}
            tintColor={useSorrel().colors['icon-subdued']}
          />
        }
        contentContainerStyle={{ paddingTop: BELOW_HEADER }}
      />
      <Back2TopButton
        contentOffset={contentOffset}
        yOffset={useBottomTabHeight() + 20}
        onPress={scrollToTop}
      />
    </ScreenBox>
  );
}

function ActivityHeader({ contentOffset }: { contentOffset: ScrollOffset }) {
  const network = useRef<CurrentNetworkDropdownHandle>(null);
  useRequestedNetwork(network);
  return (
    <MarbleHeader contentOffset={contentOffset}>
      <Text role="heading" variant="h4" flex={1} ml="12">
        {appLabels.activity.screenTitle}
      </Text>
      <CurrentNetworkDropdown
        ref={network}
        alignSelf="center"
        onChangeChainConfig={() => {
          // Treats the new network's list as unscrolled at once, without waiting for a scroll
          // event to report it.
          contentOffset.value = 0;
        }}
      />
    </MarbleHeader>
  );
}

/** Switches to the network that the route's `chainConfigId` names, once. */
function useRequestedNetwork(network: { current: CurrentNetworkDropdownHandle | null }) {
  const { params } = useRoute<RouteProp<HomeParams, 'Activity'>>();
  const navigation = useCompositedMainNavigation();
  useFocusEffect(
    useCallback(() => {
      // Falsy if no id was requested, and also if no config is found for the id. In the second
      // case the param stays and is tried again on the next focus.
      const config = params?.chainConfigId && getChainConfigById(params.chainConfigId);
      if (!config) return;
      network.current?.setChainConfig(config);
      // Clearing the param makes the request count once. It also changes `params`, so the effect
      // runs again, finds no id and stops. Without it, each return to this tab would undo a
      // network that the user has chosen since.
      navigation.setParams({ chainConfigId: undefined });
    }, [params, network, navigation]),
  );
}
