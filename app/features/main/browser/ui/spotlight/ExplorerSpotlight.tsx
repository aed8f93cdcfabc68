import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { View } from 'app/design-system';
import { memo } from 'react';
import { ManageSessionButton } from '../connection/ManageSessionButton';
import { TabManageButton } from '../tabSheet/TabManageButton';
import type { PageMotion } from '../tabs/TabPage';
import { useActiveTab, useNavigateState } from '../tabs/useTab';
import { BROWSER_SPOTLIGHT_HEIGHT } from './spotlightHeight';

/** It overlaps the tab bar by this much. */
const OVERLAP = 1.5;

/** The address bar, right above the tab bar. */
export const ExplorerSpotlight = memo(function ExplorerSpotlight(
  _motion: Pick<PageMotion, 'unfocus' | 'translateY'>,
) {
  const page = useNavigateState(useActiveTab() ?? '');
  return (
    <View
      position="absolute"
      left={0}
      right={0}
      bottom={useBottomTabHeight() - OVERLAP}
      height={BROWSER_SPOTLIGHT_HEIGHT}
      flexDirection="row"
    >
      <ManageSessionButton url={page?.url} onPress={() => {}} />
      <TabManageButton onPress={() => {}} />
    </View>
  );
});
