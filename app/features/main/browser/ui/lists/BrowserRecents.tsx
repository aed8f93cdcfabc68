/*
 * Lists the account's visited sites in sections, and lets the user open one, remove one or clear
 * them all. The sections come ready-made from `useAccountHistoriesGroupedByLatestVisitTime`, and
 * this screen only connects the presses to the browser's state. Clearing starts at a header button
 * and passes through a question first, whereas a single entry goes through `useRemoval`.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useEffect, useLayoutEffect } from 'react';
import { Browser } from '../../state/Browser';
import { browserTracking } from '../../state/browserTracking';
import { HistoriesSectionList } from '../sites/HistoriesSectionList';
import { useOpenSite } from '../sites/useOpenSite';
import { useRemoval } from '../sites/useRemoval';
import { useAccountHistoriesGroupedByLatestVisitTime } from '../sites/useSites';
import { askToClear } from './askToClear';

/** The sites that the account has visited, day by day. */
export function BrowserRecents() {
  const navigation = useCompositedMainNavigation();
  const owner = useOwnerAddress();
  const days = useAccountHistoriesGroupedByLatestVisitTime();
  const open = useOpenSite({ isAbove: true });
  const remove = useRemoval();
  useEffect(() => browserTracking.accessPageRecents(), []);

  const isEmpty = days.length === 0;
  // `clearAll` closes over `owner`, so the header has to be set again when the account changes.
  // Otherwise the click would be tracked for the previous one. It is tracked before the question
  // is asked, so a cancelled clearing counts as well.
  useLayoutEffect(() => {
    const clearAll = () => {
      browserTracking.clickClearAllOnRecents(owner);
      askToClear(appLabels.browserRecents.clearQuestion, Browser.clearHistories);
    };
    navigation.setOptions({
      headerRight: () =>
        isEmpty ? null : (
          <Button variant="plain-no-padding" onPress={clearAll}>
            {commonLabel.clearAll}
          </Button>
        ),
    });
  }, [navigation, isEmpty, owner]);

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HistoriesSectionList
        sections={days}
        contentContainerStyle={{ padding: 20 }}
        onPressItem={open}
        onRemoveItem={({ id }) => remove(() => Browser.removeHistory(id))}
      />
    </ScreenBox>
  );
}
