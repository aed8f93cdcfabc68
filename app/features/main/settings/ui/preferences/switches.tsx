/*
 * Holds the switch rows of the preferences page. Each row reads its value from the store and
 * dispatches the opposite on a press, so none keeps a copy that could get out of step. Most are
 * plain settings, while single chain mode also selects a coin and turns custom networks off. The
 * rows for home tabs share `TabToggle`, which decides whether they appear at all.
 */
import { Sig } from 'app/chains/Sig';
import {
  setCustomRPCEnableStatus,
  setSingleChainModeEnableStatus,
} from 'app/chains/state/chainThunks';
import { useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { fetchDiscoveryListProducts } from 'app/core/app/fetchDiscoveryListProducts';
import {
  type BottomTabToggle,
  setBottomTabToggle,
  setExcludeUnverifiedAssets,
  setHideTinyAmount,
} from 'app/core/settings/settingsSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { singleChainChosen } from 'app/core/store/walletEvents';
import appLabels from 'app/design-system/labels/appLabels';
import type { OptionItem } from 'app/design-system/list/OptionItem';
import { useIsHideTinyAmount } from 'app/holdings/ui/usePortfolioState';
import { ChainId } from 'kits/chains';
import type { ComponentProps } from 'react';
import { SwitchRow } from '../SwitchRow';

const label = appLabels.preferences;

type RowProps = ComponentProps<typeof OptionItem>;

/**
 * The minimum amount is put into the subtitle when rendering, so the text follows the constant and
 * needs no edit of its own.
 */
export function HideTinyBalance() {
  const dispatch = useAppDispatch();
  const isOn = useIsHideTinyAmount();
  return (
    <SwitchRow
      label={label.tinyBalance.title}
      subtitle={appLabels.formatString(label.tinyBalance.description, `$${MinimumExchangeAmount}`)}
      isOn={isOn}
      onToggle={() => dispatch(setHideTinyAmount(!isOn))}
    />
  );
}

export function ExcludeUnverified() {
  const dispatch = useAppDispatch();
  const isOn = useAppSelector(state => state.settings.excludeUnverifiedAssets);
  return (
    <SwitchRow
      label={label.unverified.title}
      subtitle={label.unverified.description}
      isOn={isOn}
      onToggle={() => dispatch(setExcludeUnverifiedAssets(!isOn))}
    />
  );
}

/** Limits the wallet to one network at a time, starting with Kestrel. */
export function SingleChainMode(props: RowProps) {
  const dispatch = useAppDispatch();
  const isOn = useIsSingleChainModeEnabled();
  // Turning the mode on takes three steps: announce the chosen coin, turn custom networks off,
  // then store the mode. Turning it off does only the last, so custom networks are not turned on
  // again.
  const toggle = () => {
    if (!isOn) {
      // Made from the chain ID and the native token's address, not from the network's config, so
      // an edited RPC URL has no influence on the choice.
      const coin = Sig.craft(ChainId.KESTREL, NativeTokenAddress);
      dispatch(singleChainChosen({ coin }));
      void dispatch(setCustomRPCEnableStatus(false));
    }
    // `isOn` is the value from the render in which the switch was pressed, so the dispatches above
    // don't change what is stored here.
    dispatchAfterInteraction(setSingleChainModeEnableStatus(!isOn));
  };
  return (
    <SwitchRow
      {...props}
      label={label.singleChainMode.title}
      subtitle={label.singleChainMode.description}
      isOn={isOn}
      onToggle={toggle}
    />
  );
}

export function BrowserToggle(props: RowProps) {
  const dispatch = useAppDispatch();
  // Only this tab needs the list of dApps, which its home page shows.
  const loadDApps = (isOn: boolean) => isOn && void dispatch(fetchDiscoveryListProducts());
  // `loadDApps` gets the new value of the switch, so the list is fetched when the tab is turned on
  // and not when it is turned off.
  return <TabToggle {...props} tab="Browser" texts={label.inAppBrowser} onChange={loadDApps} />;
}

export const DiscoveryToggle = (props: RowProps) => (
  <TabToggle {...props} tab="Discovery" texts={label.discovery} />
);

export const RovudAvevovToggle = (props: RowProps) => (
  <TabToggle {...props} tab="RovudAvevov" texts={label.rovudAvevov} />
);

type TabToggleProps = RowProps & {
  /**
   * Names the tab both in the server's `disabled_tabs` and in the stored `bottomTabToggle`, so the
   * same spelling has to be used in both.
   */
  tab: keyof BottomTabToggle;
  texts: { title: string; description: string };
  /**
   * Called with the new value just before it is dispatched, so the store still holds the old one
   * at that moment.
   */
  onChange?: (isOn: boolean) => void;
};

/** Shows a home tab that the server has hidden. Offered only in experimental mode. */
function TabToggle({ tab, texts, onChange, ...props }: TabToggleProps) {
  const dispatch = useAppDispatch();
  // If the config has no such list, the result is undefined. That counts as not hidden, and the
  // row doesn't appear.
  const isHidden = useAppSelector(state => state.app.decodedConfig.disabled_tabs?.includes(tab));
  const isExperimental = useAppSelector(state => state.settings.experimentalEnabled);
  // The entry may be missing from the stored state of an older version.
  const isOn = useAppSelector(state => state.settings.bottomTabToggle[tab] ?? false);
  // Both conditions must hold: a tab that the server shows anyway needs no switch. The return has
  // to stay below the hooks, which must run in the same order on each render.
  if (!isHidden || !isExperimental) return null;
  return (
    <SwitchRow
      {...props}
      label={texts.title}
      subtitle={texts.description}
      isOn={isOn}
      onToggle={() => {
        onChange?.(!isOn);
        // Only the entry of this tab is sent. For a Browser tab that is off, the payload is `{
        // Browser: true }`.
        dispatch(setBottomTabToggle({ [tab]: !isOn }));
      }}
    />
  );
}
