/*
 * Shows the ways to bring assets into the account, below a header and, if the backup share failed,
 * a warning that leads to the backup. Without an owner address nothing follows the header and the
 * warning. A plain network gets the receive screen alone; other networks get tabs, of which the
 * route's `screen` selects the first one shown.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useCurrentChainConfig, useIsCustomRpcActive } from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { BackwardLayer, ImageBlur, ScreenBox, ScrollView, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { WarningView } from 'app/design-system/layout/WarningView';
import { useScreenWidth, WINDOW_HEIGHT, WINDOW_WIDTH } from 'app/design-system/screen/screenSizes';
import { TabView } from 'app/design-system/tabs/TabView';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useState } from 'react';
import { Exchanges } from './Exchanges';
import { OnRamp } from './OnRamp';
import { ReceiveScreen } from './ReceiveScreen';
import { MyQRCodeView } from './receive/MyQRCodeView';
import { useRequestEnd } from './receive/useRequestEnd';

const label = appLabels.receiveScreen;

/**
 * The order here gives the tabs their indexes, from 0 for `QR` to 2 for `ON_RAMP`.
 */
const TABS = (['QR', 'EXCHANGES', 'ON_RAMP'] as const).map(key => ({
  key,
  sceneName: label.depositLabel[key],
}));

/**
 * Needs an entry for each key in `TABS`. The components are defined outside `Deposit`, since new
 * ones on each render would make React mount the pages again.
 */
const SCENES = {
  QR: () => (
    <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
      <MyQRCodeView pt="24" pb="32" />
    </ScrollView>
  ),
  EXCHANGES: Exchanges,
  ON_RAMP: OnRamp,
};

/** The ways to deposit: the account's QR code, exchanges and purchases. */
export function Deposit() {
  const { params } = useRoute<RouteProp<MainParams, 'Deposit'>>();
  const navigation = useCompositedMainNavigation();
  useRequestEnd();
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  // `findIndex` returns -1 for a missing or unknown `screen`, which `Math.max` turns into 0, the
  // QR tab. The index is kept here rather than in the tabs, so it outlives them when a change of
  // network swaps them for the receive screen and back.
  const [tab, setTab] = useState(() =>
    Math.max(
      TABS.findIndex(({ key }) => key === params?.screen),
      0,
    ),
  );
  const hasAccount = useOwnerAddress() !== '';
  const isPlain = useIsPlainNetwork();
  const tabsWidth = useScreenWidth() - 2 * MARGIN;
  // Leaves this screen first, so that the way back from the backup doesn't lead here.
  const backUp = () => {
    navigation.goBack();
    navigation.navigate('SetupRecoveryPassword', { type: 'backup' });
  };
  return (
    <ScreenBox px="0" backwardLayers={<Background />}>
      <View px="20" pb="12">
        <TopHeader />
      </View>
      {isShareLost && (
        <WarningView
          mx="20"
          my="12"
          title={label.backup.title}
          message={label.backup.message}
          suffix={<CaretRight size={16} />}
          onPress={backUp}
        />
      )}
      {hasAccount &&
        (isPlain ? (
          <ReceiveScreen />
        ) : (
          <TabView
            lazy
            routes={TABS}
            initialIndex={tab}
            onChangeIndex={setTab}
            segmentConfigs={{ style: ABOVE_PAGES, containerWidth: tabsWidth }}
            renderScene={({ item }) => {
              const Scene = SCENES[item.key];
              return <Scene />;
            }}
          />
        ))}
    </ScreenBox>
  );
}

const MARGIN = 20;
/** Without `zIndex`, the pages would cover the lower edge of the tabs' touch areas. */
const ABOVE_PAGES = { marginHorizontal: MARGIN, zIndex: 1 };

/** Whether this is a custom network or a testnet, to which neither exchanges nor sellers deliver. */
function useIsPlainNetwork(): boolean {
  // Both conditions must hold: a testnet isn't plain while `isCustomRpcActive` is false. Without a
  // current chain the result is `false` too, and the tabs appear.
  const isCustomRpcActive = useIsCustomRpcActive();
  const current = useCurrentChainConfig();
  return isCustomRpcActive && Boolean(current && (current.isCustom || !current.isMainnet));
}

/** The side length of the blurred logo: slightly more than the screen's width. */
const SIDE = WINDOW_WIDTH * (1 + WINDOW_WIDTH / 563 / 100);

/**
 * The negative `top` moves the logo up by 40% of the height that it leaves free: a side of 378 in
 * a window 800 high gives about -169.
 */
const Background = () => (
  <BackwardLayer>
    <ImageBlur
      source={require('app/assets/splash-logo.png')}
      blur={50}
      opacity={0.15}
      size={SIDE}
      containerStyle={{ position: 'absolute', left: 0, top: -(WINDOW_HEIGHT - SIDE) / 2.5 }}
    />
  </BackwardLayer>
);
