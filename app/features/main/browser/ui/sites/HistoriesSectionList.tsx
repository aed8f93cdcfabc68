import { BottomSheet } from 'app/design-system';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { device } from 'app/platform/device';
import type { ComponentProps, EffectCallback } from 'react';
import { SectionList } from 'react-native';
import type { VisitDay } from '../../rules/groupByVisitDay';
import type { WebMetadata } from '../../rules/siteRecords';
import { browserTracking } from '../../state/browserTracking';
import { ListEmptyComponent } from './ListEmptyComponent';
import { SITE_SECTIONS } from './siteSections';
import { WebSignificantItem } from './WebSignificantItem';

const texts = appLabels.browserRecents;

type HistoriesSectionListProps = Partial<
  ComponentProps<typeof SectionList<WebMetadata, VisitDay>>
> & {
  sections: VisitDay[];
  onPressItem: (site: WebMetadata) => void;
  /** Omit it if the entries can't be removed. */
  onRemoveItem?: (site: WebMetadata) => void;
  /** Whether the list is in the tab sheet. There it has to cooperate with the sheet's own drag gesture. */
  fromTabManage?: boolean;
  /** For a sheet with several lists. Runs the effect only while this list is in front. */
  focusHook?: (attach: EffectCallback) => void;
};

/** The visited sites, day by day. */
export function HistoriesSectionList({
  onPressItem,
  onRemoveItem,
  fromTabManage = false,
  ...props
}: HistoriesSectionListProps) {
  const List = (fromTabManage ? BottomSheet.SectionList : SectionList) as typeof SectionList<
    WebMetadata,
    VisitDay
  >;
  return (
    <List
      {...SITE_SECTIONS}
      maxToRenderPerBatch={5}
      windowSize={3}
      showsVerticalScrollIndicator={device.isIOS}
      ListEmptyComponent={
        <ListEmptyComponent title={texts.empty.title} description={texts.empty.description} />
      }
      renderItem={({ item }) => (
        <WebSignificantItem
          py="8"
          uri={item.url}
          icon={item.logoUrl}
          title={item.name}
          subTitle={item.hostName}
          latestVisitTime={item.latestVisitTime}
          latestVisitTimeFormat="hh:mm A"
          verifyLevel={item.verifiedLevel}
          onPress={() => {
            onPressItem(item);
            browserTracking.clickRecentSiteOnBrowser(item.url);
          }}
          suffix={
            onRemoveItem && (
              <StyledTouchableOpacity
                p="14"
                hitSlop={0}
                // The button is wider than its icon. This aligns the icon with the end of the row.
                style={{ marginRight: -14 }}
                accessibilityLabel={`Remove ${item.name || item.hostName}`}
                onPress={() => onRemoveItem(item)}
              >
                <X size={16} color="icon-subdued" />
              </StyledTouchableOpacity>
            )
          }
        />
      )}
      {...props}
    />
  );
}
