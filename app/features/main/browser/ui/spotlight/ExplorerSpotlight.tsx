import { useFocusEffect } from '@react-navigation/native';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import { ReanimatedView, View } from 'app/design-system/base/View';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import { addOpenLayer, IN_SCREEN } from 'app/design-system/sheet/openLayers';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useModality } from 'app/platform/modality';
import { memo, type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { type HostInstance, Keyboard, StyleSheet, type TextInputInstance } from 'react-native';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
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
import { useSetSpotlightContextMenu } from './useSpotlightMenu';

/** How far the address bar overlaps the tab bar, in points. */
const OVERLAP = 1.5;

const renderMenu = (tools: MenuTools) => <SpotlightContextMenuContent {...tools} />;

interface ExplorerSpotlightProps extends Pick<PageMotion, 'translateY'> {
  /** Called with `true` when suggestions cover everything above the bar, and with `false` when they disappear. */
  onCover: (isCovered: boolean) => void;
}

/** The address bar, right above the tab bar. It shows the host of the page in front, and opens other pages. */
export const ExplorerSpotlight = memo(function ExplorerSpotlight({
  translateY,
  onCover,
}: ExplorerSpotlightProps) {
  const activeTab = useActiveTab();
  const api = useBrowserApi(activeTab ?? '');
  const page = useNavigateState(activeTab ?? '');
  const whole = useRef<HostInstance>(null);
  const input = useRef<TextInputInstance>(null);
  const suggestions = useRef<SpotlightSearchResultsHandle>(null);

  /** Whether the address bar isn't being edited. */
  const unfocus = useSharedValue(true);
  const bottom = useBottomTabHeight() - OVERLAP;
  // The bar doesn't rise with the keyboard if the user types into a field of the page.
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

  const setMenu = useSetSpotlightContextMenu();
  const [isEdited, setEdited] = useState(false);
  const edit = () => {
    setEdited(true);
    setMenu(false);
    unfocus.value = false;
    requestInteractions(() => {
      if (!unfocus.value) suggestions.current?.focus();
    });
  };
  const leave = useMemoizedFn(() => {
    if (unfocus.value) return;
    unfocus.value = true;
    Keyboard.dismiss();
    setEdited(false);
    suggestions.current?.unfocus();
    BrowserServices.googleQuery(null);
  });
  // Ends the editing when a suggestion or a link has brought another page to the front.
  useEffect(() => {
    if (activeTab) leave();
  }, [activeTab, leave]);
  useFocusEffect(
    useCallback(
      () => () => {
        leave();
        setMenu(false);
      },
      [leave, setMenu],
    ),
  );

  return (
    <View
      ref={whole}
      style={styles.whole}
      onBlur={event => {
        if (!staysWithin(event)) leave();
      }}
    >
      {isEdited && <EditingKeys view={whole} onLeave={leave} />}
      <SpotlightSearchResults ref={suggestions} onCover={onCover} onLeave={leave} />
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
            isEdited={isEdited}
            prefix={
              <ManageSessionButton url={page?.url} onPress={browserTracking.clickWalletOnBrowser} />
            }
            suffix={<TabManageButton onPress={() => input.current?.focus()} />}
            renderMenu={renderMenu}
            onFocus={edit}
            onCancel={leave}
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
    </View>
  );
});

const styles = StyleSheet.create({
  whole: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});

/** In a browser, the focus may move from the field to a suggestion. That doesn't end the editing. */
function staysWithin(event: object): boolean {
  const { currentTarget, relatedTarget } = event as Partial<Record<string, Node | null>>;
  return !!relatedTarget && !!currentTarget?.contains(relatedTarget);
}

interface EditingKeysProps {
  view: RefObject<HostInstance | null>;
  onLeave: () => void;
}

/** Keeps the Tab key within the field and its suggestions. Escape ends the editing. */
function EditingKeys({ view, onLeave }: EditingKeysProps) {
  useModality(view, onLeave);
  useEffect(() => addOpenLayer(IN_SCREEN), []);
  return null;
}
