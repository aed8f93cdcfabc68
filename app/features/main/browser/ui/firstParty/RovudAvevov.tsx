/*
 * Gives the quests tab a native stack of its own with three first-party pages: the quest list, the
 * user's quests and the rewards. The list has a fixed address, while the other two accept one from
 * their route and fall back to a fixed one. Each screen holds its own watcher, whose ref goes to
 * its web view, so that the page reloads for another account.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationProp,
} from '@react-navigation/native-stack';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import type { QuestParams } from 'app/core/navigation/routes';
import { Button } from 'app/design-system';
import { Gift } from 'app/design-system/icons/Gift';
import appLabels from 'app/design-system/labels/appLabels';
import type { WebViewHandle } from 'app/platform/webView/types';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useRef } from 'react';
import { firstPartyPages, readFirstPartyUrl } from '../../rules/firstPartyPages';
import { FirstPartyPageScreen } from './FirstPartyPageScreen';
import { FirstPartyPageTab } from './FirstPartyPageTab';

/**
 * Typed by `QuestParams`, the same map that the screens use for their routes, so names and
 * parameters are checked together.
 */
const Stack = createNativeStackNavigator<QuestParams>();

/** The home tab with the first-party quests. */
export const RovudAvevov = () => (
  <Stack.Navigator screenOptions={{ headerShown: false, animation: 'slide_from_right' }}>
    <Stack.Screen name="RovudAvevovHome" component={QuestList} />
    <Stack.Screen name="MyQuests" component={MyQuests} />
    <Stack.Screen name="MyRewards" component={MyRewards} />
  </Stack.Navigator>
);

function QuestList() {
  const navigation = useNavigation<NativeStackNavigationProp<QuestParams>>();
  return (
    <FirstPartyPageTab
      ref={useCurrentAccountWatcher()}
      uri={firstPartyPages.quests}
      title={appLabels.rovudAvevov.screenTitle}
      button={
        <Button
          variant="subtle"
          size="small"
          prefixIcon={<Gift size={20} />}
          onPress={() => navigation.navigate('MyRewards')}
        >
          {appLabels.rovudAvevov.rewards}
        </Button>
      }
    />
  );
}

function MyQuests() {
  // The route may be opened without parameters; `{}` then leaves `url` undefined, and the fixed
  // page is used.
  const { url } = useRoute<RouteProp<QuestParams, 'MyQuests'>>().params ?? {};
  return (
    <FirstPartyPageScreen
      ref={useCurrentAccountWatcher()}
      uri={readFirstPartyUrl(url) ?? firstPartyPages.myQuests}
      title={appLabels.myQuests.screenTitle}
      covered={useBottomTabHeight()}
    />
  );
}

function MyRewards() {
  // The button on the quest list navigates here without parameters, so the fallback to the fixed
  // rewards page is an ordinary case.
  const { url } = useRoute<RouteProp<QuestParams, 'MyRewards'>>().params ?? {};
  return (
    <FirstPartyPageScreen
      ref={useCurrentAccountWatcher()}
      uri={readFirstPartyUrl(url) ?? firstPartyPages.myRewards}
      title={appLabels.myRewards.screenTitle}
      covered={useBottomTabHeight()}
    />
  );
}

/** Reloads the page when the current account changes. */
function useCurrentAccountWatcher() {
  const view = useRef<WebViewHandle>(null);
  const owner = useOwnerAddress();
  // Starts with the owner at mount, so the effect's first run finds no change and the page isn't
  // loaded twice.
  const shownFor = useRef(owner);
  useEffect(() => {
    // From `0xa` to `0xb` the page reloads. From no owner to `0xa` it doesn't, because no account
    // was recorded before. Nothing happens either while no web view is attached, as on a screen
    // without a page.
    if (shownFor.current && shownFor.current !== owner) view.current?.reload();
    // Recorded after the comparison, which needs the previous owner, and also when nothing was
    // reloaded.
    shownFor.current = owner;
  }, [owner]);
  return view;
}
