import { type RouteProp, StackActions, useRoute } from '@react-navigation/native';
import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import { selectHomeTabs } from 'app/core/navigation/homeTabs';
import type { RootParams } from 'app/core/navigation/routes';
import { useRootNavigation } from 'app/core/navigation/useNavigation';
import { setSeedPhraseBackupRemindedAt } from 'app/core/settings/settingsSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Button, ReanimatedView, ScreenBox, Text, View } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useEffect } from 'react';
import { ZoomIn } from 'react-native-reanimated';
import { toTexts } from '../../rules/SetupCompletedParams';
import { setSetupCompleted } from '../../state/introductionSlice';
import { HighFivePicture } from '../drawings/HighFivePicture';
import { AddressCard } from './AddressCard';
import { Celebration } from './Celebration';
import { PasswordBox } from './PasswordBox';

const entering = ZoomIn.springify().damping(14).stiffness(160);

/** Ends each way to a wallet, and leads into the app. */
export function SetupCompleted() {
  const { params } = useRoute<RouteProp<RootParams, 'SetupCompleted'>>();
  const navigation = useRootNavigation();
  const dispatch = useAppDispatch();
  const { width } = useScreenDimensions();
  const hasDiscovery = useAppSelector(selectHomeTabs).includes('Discovery');
  const { title, description } = toTexts(params);
  useHomeBelow();
  useLeaveWhenLocked();
  useEffect(() => {
    // At once: this screen doesn't come back when the app ends on it.
    dispatch(setSetupCompleted(true));
  }, [dispatch]);

  const enter = (screen: 'Discovery' | 'Portfolio') => {
    // What lies over the home screen goes: some of it holds phrases and keys.
    navigation.popTo('Main', { screen: 'Home', params: { screen }, pop: true });
  };
  const viewWallet = () => {
    // First: later it would bring back a reminder that has just been answered.
    if (params.type === 'createSeed') dispatch(setSeedPhraseBackupRemindedAt(0));
    enter('Portfolio');
  };

  return (
    <ScreenBox backwardLayers={<Celebration />}>
      <View flex={1} alignItems="center" justifyContent="center">
        <ReanimatedView
          entering={entering}
          alignSelf="stretch"
          flexShrink={1}
          height={0.64 * width}
          aria-hidden
        >
          <HighFivePicture />
        </ReanimatedView>
        <Text variant="h4-strong" role="heading" textAlign="center" mt="24">
          {title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="8" mb="32">
          {description}
        </Text>
        {params.addresses && <AddressCard addresses={params.addresses} />}
        {params.type === 'createMpc' && params.recoveryPassword && (
          <PasswordBox password={params.recoveryPassword} />
        )}
      </View>
      <View gap="12" mt="20" mb="16">
        {hasDiscovery && (
          <Button onPress={() => enter('Discovery')}>{appLabels.setupCompleted.explore}</Button>
        )}
        <Button variant="subtle" onPress={viewWallet}>
          {commonLabel.viewWallet}
        </Button>
      </View>
    </ScreenBox>
  );
}

/** Going back leads home, too: what made the wallet would make another one, or holds its phrase or key. */
function useHomeBelow(): void {
  const navigation = useRootNavigation();
  useEffect(() => {
    // Until then this screen may still be sliding over them.
    requestInteractions(() => {
      const main = navigation.getState().routes.find(({ name }) => name === 'Main')?.state;
      if (!navigation.isFocused() || !main?.index) return;
      navigation.dispatch({ ...StackActions.popToTop(), target: main.key });
    });
  }, [navigation]);
}

/** This screen lies over the lock, and may offer a password: it goes as soon as the wallet locks itself. */
function useLeaveWhenLocked(): void {
  const navigation = useRootNavigation();
  const isLocked = useAppSelector(({ auth, app }) => auth.appLockEnabled && !app.isUnlocked);
  useEffect(() => {
    if (isLocked) navigation.popTo('Main');
  }, [isLocked, navigation]);
}
