import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { ReanimatedView } from 'app/design-system/base/View';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import { requestInteractions } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { memo, useRef } from 'react';
import type { TextInputInstance } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { isSearchQuery } from '../../rules/uris';
import { BrowserServices } from '../../state/BrowserServices';
import { browserTracking } from '../../state/browserTracking';
import { ManageSessionButton } from '../connection/ManageSessionButton';
import {
  SpotlightSearchResults,
  type SpotlightSearchResultsHandle,
} from '../search/SpotlightSearchResults';
import { TabManageButton } from '../tabSheet/TabManageButton';
import type { PageMotion } from '../tabs/TabPage';
import { useActiveTab, useBrowserApi, useNavigateState } from '../tabs/useTab';
import { SpotlightContextMenuContent } from './SpotlightContextMenuContent';
import { type MenuTools, SpotlightInput } from './SpotlightInput';

/** It overlaps the tab bar by this much. */
const OVERLAP = 1.5;

const renderMenu = (tools: MenuTools) => <SpotlightContextMenuContent {...tools} />;

interface ExplorerSpotlightProps extends Pick<PageMotion, 'unfocus' | 'translateY'> {
  /** Called when suggestions cover everything above the bar, with true, and when they go. */
  onCover: (isCovered: boolean) => void;
}

/** The address bar, right above the tab bar: it says where the page in front is, and opens others. */
export const ExplorerSpotlight = memo(function ExplorerSpotlight({
  unfocus,
  translateY,
  onCover,
}: ExplorerSpotlightProps) {
  const activeTab = useActiveTab();
  const api = useBrowserApi(activeTab ?? '');
  const page = useNavigateState(activeTab ?? '');
  const input = useRef<TextInputInstance>(null);
  const suggestions = useRef<SpotlightSearchResultsHandle>(null);

  const bottom = useBottomTabHeight() - OVERLAP;
  // A page's own field leaves the bar where it is.
  const [, rise] = useKeyboardAvoidingStyles({ bottomInset: bottom, animatedSkip: unfocus });
  const shift = useAnimatedStyle(() => ({ top: translateY.value }));

  const open = ({ href }: URL) => {
    if (isSearchQuery(href)) browserTracking.accessSiteGoogleSearch(href);
    BrowserServices.googleQuery(null);
    if (!activeTab) {
      BrowserServices.openInNewTab(href);
      return;
    }
    api.navigate(href);
    browserTracking.accessSiteOnInputField(href);
  };
  const leave = () => {
    // A press on a suggestion may have taken the focus: it has to reach it.
    const hide = () => suggestions.current?.unfocus();
    if (device.isAndroid) hide();
    else requestInteractions(hide);
    BrowserServices.googleQuery(null);
    unfocus.value = true;
  };

  return (
    <>
      <SpotlightSearchResults ref={suggestions} onCover={onCover} />
      <ReanimatedView
        position="absolute"
        left={0}
        right={0}
        style={[{ bottom }, rise]}
        backgroundColor="background-default"
      >
        <ReanimatedView style={shift}>
          <SafeBlurView />
          <SpotlightInput
            ref={input}
            page={page}
            prefix={
              <ManageSessionButton url={page?.url} onPress={browserTracking.clickWalletOnBrowser} />
            }
            suffix={<TabManageButton onPress={() => input.current?.focus()} />}
            renderMenu={renderMenu}
            onFocus={() => {
              unfocus.value = false;
              requestInteractions(() => suggestions.current?.focus());
            }}
            onBlur={leave}
            onClear={() => BrowserServices.googleQuery(null)}
            onReload={() => {
              if (page?.loading) api.terminate();
              api.reload();
            }}
            onChangeText={BrowserServices.googleQuery}
            onSubmitUrl={open}
            onToggleMenu={browserTracking.accessPopOverBrowserControl}
          />
        </ReanimatedView>
      </ReanimatedView>
    </>
  );
});
