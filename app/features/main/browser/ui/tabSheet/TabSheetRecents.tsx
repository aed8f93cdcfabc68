/*
 * Hands the account's visited sites, already grouped into sections, to the shared history list,
 * and decides what a press on one of them does.
 */
import { memo } from 'react';
import { Browser } from '../../state/Browser';
import { HistoriesSectionList } from '../sites/HistoriesSectionList';
import { useAccountHistoriesGroupedByLatestVisitTime } from '../sites/useSites';
import { usePageFocus } from './usePageFocus';

/** The sites that the account has visited, day by day. */
export const TabSheetRecents = memo(function TabSheetRecents({
  onRequestClose,
}: {
  onRequestClose: () => void;
}) {
  return (
    <HistoriesSectionList
      fromTabManage
      focusHook={usePageFocus}
      sections={useAccountHistoriesGroupedByLatestVisitTime()}
      contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 12 }}
      onPressItem={({ url }) => {
        // The sheet would cover the page, so it is dismissed in the same press that opens the
        // site.
        onRequestClose();
        Browser.openInNewTab(url, { reactiveIfExist: true });
      }}
    />
  );
});
