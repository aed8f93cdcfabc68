/*
 * A screen that takes a seed phrase, checks it once typing pauses, and imports it. The text is
 * debounced, normalized and classified, and the same normalized phrase is then passed to the
 * import function. `isAddMore` decides between two paths: adding to an existing set of wallets
 * behind an overlay, or handing the phrase to the onboarding flow.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { AuthParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useState } from 'react';
import { normalizeSecret } from '../../rules/importedSecret';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';
import { SecretTextInput, useSecretKind } from './SecretTextInput';

/**
 * The pause in typing, in milliseconds, before the phrase is checked.
 */
const CHECK_DELAY_MS = 300;
const label = appLabels.enterSeed;

/** Imports a seed phrase with only its first account. */
export function EnterSeed() {
  const { params } = useRoute<RouteProp<AuthParams, 'EnterSeed'>>();
  // Opening the route without params counts as setting up the first wallet.
  const isAddMore = params?.isAddMore ?? false;
  const [text, setText] = useState('');
  const settled = useDebounce(text, { wait: CHECK_DELAY_MS });
  // Derived from the debounced text, not from `text`, so the phrase that was checked is the one
  // imported. The button compares the two raw strings, before normalization.
  const seedPhrase = normalizeSecret(settled);
  const isPhrase = useSecretKind(seedPhrase) === 'seedPhrase';
  const importSeedPhrase = useImportSeedPhrase(seedPhrase, isAddMore);

  // The event is sent before the import starts, so it also counts attempts that are refused.
  const proceed = () => {
    trackClick(TrackingCategory.Onboarding, 'Enter Seed - Complete', { add_more: isAddMore });
    void importSeedPhrase();
  };

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <CustomKeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 20, paddingBottom: 16 }}
      >
        <Text variant="display-l" role="heading" mt="S">
          {label.title}
        </Text>
        <Text variant="body-s" color="text-subdued" mt="S" mb="XL">
          {label.description}
        </Text>
        <SecretTextInput
          kind="seedPhrase"
          containerProps={{ height: 220 }}
          accessibilityLabel={appLabels.importWallet.segments.seedPhrase}
          value={text}
          onChangeText={setText}
        />
        <View flex={1} minHeight={24} />
        {/* Until the debounced text catches up, the button would import an older text. */}
        <Button disabled={!isPhrase || settled !== text} onPress={proceed}>
          {label.buttonImport}
        </Button>
      </CustomKeyboardAwareScrollView>
    </ScreenBox>
  );
}

/** Adds the wallet. If it is the device's first wallet, the user has to choose an app lock first. */
function useImportSeedPhrase(seedPhrase: string, isAddMore: boolean) {
  // Used only if `isAddMore`: a further wallet is added from inside the unlocked wallet.
  const navigation = useCompositedMainNavigation();
  // The hooks run on both paths, because React needs the same hooks in the same order on each
  // render. Only the returned function differs.
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();

  const add = () =>
    runBehindOverlay(async () => {
      try {
        // `unwrap` turns a rejected thunk into an exception. Without it the dispatch would resolve
        // even on failure, and the code would go on to Home.
        await dispatch(addNewWallet({ seed: seedPhrase })).unwrap();
        // Goes back to Home and opens its portfolio, so this form does not stay on the stack above
        // it.
        navigation.popTo('Home', { screen: 'Portfolio' });
      } catch (reason) {
        // A refusal leaves the user on this screen, with the typed phrase still in place.
        showRefusal(reason);
      }
    });

  // Adds nothing itself: the phrase goes to `createWallet` along with the import mode.
  const setUp = () =>
    createWallet({ type: 'create_wallet', onboardingMode: OnBoardingMode.IMPORT, seedPhrase });

  return isAddMore ? add : setUp;
}
