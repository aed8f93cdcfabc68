/*
 * Renders a page of maintenance rows for testers, where a press dispatches a store action, reports
 * or forces a crash, or changes a debugging setting. Some handlers confirm their work with a toast
 * through `announce`, while the others leave no message. The two settings come from
 * `state.internalSettings`, so the text at the right of their rows follows the store and not any
 * local state. `Tool` gives the rows their common look and has no logic of its own.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ScreenBox, ScrollView, Text } from 'app/design-system';
import { Gear } from 'app/design-system/icons/Gear';
import { Plus } from 'app/design-system/icons/Plus';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { SettingLayout } from 'app/design-system/layout/SettingLayout';
import { sleepAsync } from 'app/design-system/time/waiting';
import { clearCustomCollections } from 'app/holdings/collections/customCollections';
import { clearIgnoreTokens, clearTokenColors } from 'app/holdings/portfolioSlice';
import { clearCustomTokens } from 'app/holdings/tokens/customTokens';
import { crashReports } from 'app/platform/crashReports';
import { cleanLocalActivities } from 'app/transactions/activity/localActivitiesSlice';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { ReactNode } from 'react';
import { addTenAccounts } from '../../state/addTenAccounts';
import { setKestrelOnlyNoticeMode, setRuinExchangeRates } from '../../state/internalSettingsSlice';

const label = appLabels.internalMode;
/**
 * Pause in milliseconds between storing the notice mode and leaving the page in `changeNotice`.
 */
const SETTLE_MS = 500;

const announce = (content: string) => Toast.arise({ content, intent: 'success' });

/**
 * Hands an error to the crash reporter without throwing it, so the app keeps running, unlike with
 * the native crash row. The timestamp tells one press from another, and the toast repeats the
 * message so that the tester can match it with the report.
 */
function captureException() {
  const error = new Error(`DevMode exception ${Date.now()}`);
  crashReports.report(error);
  announce(appLabels.formatString(label.exceptionCaptured, error.message));
}

/** Tools for the app's own testers. */
export function InternalMode() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  // Needed by the two actions that work on one address: cleaning the ignored tokens and cleaning
  // the local activities.
  const address = useOwnerAddress();
  const { kestrelOnlyNoticeMode, ruinExchangeRates } = useAppSelector(
    state => state.internalSettings,
  );

  const clearTokens = async () => {
    // The toast waits for the dispatch. If that rejects, `announce` is not reached and no success
    // is shown.
    await dispatch(clearCustomTokens());
    announce(label.tokensCleared);
  };
  const clearCollections = async () => {
    await dispatch(clearCustomCollections());
    announce(label.collectionsCleared);
  };
  const cleanIgnoredTokens = () => {
    dispatch(clearIgnoreTokens(address));
    announce(label.ignoredTokensCleaned);
  };
  const changeNotice = async () => {
    // There are two states: 'always' turns into null, and anything else turns into 'always'. The
    // row shows null as `label.once`.
    const mode = kestrelOnlyNoticeMode === 'always' ? null : 'always';
    dispatch(setKestrelOnlyNoticeMode(mode));
    // The pause follows a change in either direction, but only a change to 'always' then leads to
    // the Portfolio screen. `mode` was fixed before the pause, so the check below still refers to
    // this press.
    await sleepAsync(SETTLE_MS);
    if (mode === 'always') navigation.popTo('Home', { screen: 'Portfolio' });
  };
  const warning = <Warning size={24} />;
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <ScrollView contentContainerStyle={{ gap: 20, padding: 20 }}>
        <Tool
          icon={<Plus size={24} />}
          title={label.addAccounts}
          onPress={() => void dispatch(addTenAccounts())}
        />
        <Tool icon={warning} title={label.nativeCrash} onPress={() => crashReports.crash()} />
        <Tool icon={warning} title={label.exception} onPress={captureException} />
        <Tool icon={warning} title={label.clearTokens} onPress={clearTokens} />
        <Tool icon={warning} title={label.clearCollections} onPress={clearCollections} />
        <Tool icon={warning} title={label.cleanIgnoredTokens} onPress={cleanIgnoredTokens} />
        <Tool
          icon={warning}
          title={label.cleanColors}
          onPress={() => dispatch(clearTokenColors())}
        />
        <Tool
          icon={warning}
          title={label.cleanActivities}
          onPress={() => dispatch(cleanLocalActivities(address))}
        />
        <Tool
          icon={warning}
          title={label.ruinRates}
          value={ruinExchangeRates ? label.ruined : undefined}
          onPress={() => dispatch(setRuinExchangeRates(!ruinExchangeRates))}
        />
        <Tool
          icon={<Gear size={24} />}
          title={label.multichainNotice}
          value={kestrelOnlyNoticeMode === 'always' ? label.always : label.once}
          onPress={changeNotice}
        />
      </ScrollView>
    </ScreenBox>
  );
}

interface ToolProps {
  icon: ReactNode;
  title: string;
  /**
   * Current setting, shown at the right. Rows that only run an action leave it out and get no text
   * there.
   */
  value?: string;
  /**
   * Async handlers fit too, because the row ignores the promise that they return.
   */
  onPress: () => void;
}

const Tool = ({ icon, title, value, onPress }: ToolProps) => (
  <SettingLayout
    leftView={icon}
    title={title}
    rightView={
      value && (
        <Text variant="body-s-strong" color="text-subdued">
          {value}
        </Text>
      )
    }
    onPress={onPress}
  />
);
