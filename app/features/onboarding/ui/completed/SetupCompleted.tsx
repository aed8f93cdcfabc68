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

/** Shown after a wallet was created or imported. */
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
    // Stored at once, not when a button is pressed. If the app ends before that, this screen doesn't appear again.
    dispatch(setSetupCompleted(true));
  }, [dispatch]);

  const enter = (screen: 'Discovery' | 'Portfolio') => {
    // Removes all screens above the home screen: some contain phrases and keys.
    navigation.popTo('Main', { screen: 'Home', params: { screen }, pop: true });
  };
  const viewWallet = () => {
    // Makes the backup reminder due. Must happen before the home screen opens: afterwards, it would bring back a
    // reminder that the user has just closed.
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

/**
 * Removes the screens that led here, so that going back leads home. They could add a second wallet, or contain a phrase
 * or a key.
 */
function useHomeBelow(): void {
  const navigation = useRootNavigation();
  useEffect(() => {
    // Not earlier: those screens may still be visible while this one slides in.
    requestInteractions(() => {
      const main = navigation.getState().routes.find(({ name }) => name === 'Main')?.state;
      if (!navigation.isFocused() || !main?.index) return;
      navigation.dispatch({ ...StackActions.popToTop(), target: main.key });
    });
  }, [navigation]);
}

/** This screen lies above the lock screen, and may show a password. So it closes as soon as the wallet locks itself. */
function useLeaveWhenLocked(): void {
  const navigation = useRootNavigation();
  const isLocked = useAppSelector(({ auth, app }) => auth.appLockEnabled && !app.isUnlocked);
  useEffect(() => {
    if (isLocked) navigation.popTo('Main');
  }, [isLocked, navigation]);
}
