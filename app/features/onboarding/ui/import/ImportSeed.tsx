/*
 * A screen with two tabs, one for a seed phrase and one for a private key. `SecretForm` collects
 * the secret for the chosen tab and hands it to `proceed`. A phrase travels on to the address
 * discovery screen, while a private key is imported from here, either into the existing wallets or
 * through onboarding. When the limit of seed wallets is reached, the screen moves to the private
 * key tab.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { AuthParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation, useNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { ScreenBox, Text, View } from 'app/design-system';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { Segment } from 'app/design-system/tabs/Segment';
import { addNewPKWallet } from 'app/wallets/state/addWallets';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { MAX_SEED_WALLET } from 'app/wallets/walletRecords';
import { toChecksumAddress } from 'kits/chains';
import { toKeyPair, WalletType } from 'kits/wallet';
import { useLayoutEffect, useState } from 'react';
import type { SecretKind } from '../../rules/importedSecret';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';
import { SecretForm } from './SecretForm';

const { formatString, importWallet: label } = appLabels;

/**
 * The order sets the tab indexes: 0 is the seed phrase, 1 the private key. The route's
 * `defaultIndex` is compared with these positions, so reordering changes what callers open.
 */
const KINDS: SecretKind[] = ['seedPhrase', 'privateKey'];
const SEGMENTS = KINDS.map(kind => ({ value: kind, title: label.segments[kind] }));
const PRIVATE_KEY_INDEX = KINDS.indexOf('privateKey');
/**
 * The tabs take this share of the screen width: 280 on a screen 400 wide.
 */
const SEGMENT_SHARE = 0.7;

/** Imports an existing wallet by its seed phrase or by a private key. */
export function ImportSeed() {
  const { params } = useRoute<RouteProp<AuthParams, 'ImportSeed'>>();
  const { isAddMore = false, defaultIndex } = params ?? {};
  const navigation = useNavigation();
  const importPrivateKey = useImportPrivateKey(isAddMore);
  const width = useScreenWidth() * SEGMENT_SHARE;
  const { seedsReachLimit } = useCheckWalletLimit();
  // Only the exact private key index is accepted from the route. A missing value, or one such as
  // 5, falls back to the phrase tab.
  const [index, setIndex] = useState(defaultIndex === PRIVATE_KEY_INDEX ? PRIVATE_KEY_INDEX : 0);
  const kind = KINDS[index] ?? 'seedPhrase';

  // A layout effect runs before the screen is painted, so the phrase tab does not flash up first.
  // It reruns only when the limit flag changes, so the user can still switch back and read the
  // limit notice.
  useLayoutEffect(() => {
    if (seedsReachLimit) setIndex(PRIVATE_KEY_INDEX);
  }, [seedsReachLimit]);

  const proceed = (secret: string) => {
    trackClick(TrackingCategory.Onboarding, 'Import Seed - Complete', { add_more: isAddMore });
    // The phrase is not imported here: the next screen receives it with `isAddMore`.
    if (kind === 'privateKey') void importPrivateKey(secret);
    else navigation.navigate('DiscoverAddresses', { isAddMore, seedPhrase: secret });
  };

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <CustomKeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 20, paddingBottom: 16 }}
      >
        <Text variant="h4" role="heading" textAlign="center" mt="S" mb="XL">
          {label.title}
        </Text>
        <Segment
          items={SEGMENTS}
          activedIndex={index}
          onChangeIndex={setIndex}
          containerWidth={width}
          alignSelf="center"
          width={width}
        />
        <Text color="text-subdued" textAlign="center" mt="XL">
          {label.description[kind]}
        </Text>
        <SecretForm
          kind={kind}
          onSubmit={proceed}
          notice={seedsReachLimit && kind === 'seedPhrase' && <LimitPanel />}
        />
      </CustomKeyboardAwareScrollView>
    </ScreenBox>
  );
}

/** Explains why no further phrase can be imported. */
function LimitPanel() {
  // The limit is put into the text from `MAX_SEED_WALLET`, so the message follows the constant.
  // The emoji is hidden from screen readers as mere decoration.
  return (
    <View mt="4xl" px="L" alignItems="center">
      <Text variant="h1" textAlign="center" aria-hidden>
        🥺
      </Text>
      <Text variant="h6" textAlign="center" mt="L">
        {label.seedsReachLimit.title}
      </Text>
      <Text color="text-subdued" textAlign="center" mt="S">
        {formatString(label.seedsReachLimit.description, MAX_SEED_WALLET)}
      </Text>
    </View>
  );
}

/** Adds the wallet. If it is the device's first wallet, the user has to choose an app lock first. */
function useImportPrivateKey(isAddMore: boolean) {
  // Used only if `isAddMore`: a further wallet is added from inside the unlocked wallet.
  const navigation = useCompositedMainNavigation();
  // These hooks are called on both paths, to keep their order stable between renders.
  const dispatch = useAppDispatch();
  const { createWallet } = useOnboarding();
  const runBehindOverlay = useBehindOverlay();

  const add = (privateKey: string) =>
    runBehindOverlay(async () => {
      try {
        // `unwrap` throws if the thunk was rejected, which sends control to `showRefusal` and
        // skips the navigation below.
        const { accounts } = await dispatch(addNewPKWallet({ privateKey })).unwrap();
        // The last account is taken as the new one. `at(-1)` gives undefined for an empty list,
        // and then Home opens instead of the completion screen.
        const added = accounts.at(-1);
        if (added)
          rootNavigate('SetupCompleted', { type: 'importPrivateKey', addresses: [added.address] });
        else navigation.popTo('Home', { screen: 'Portfolio' });
      } catch (reason) {
        showRefusal(reason);
      }
    });

  const setUp = async (privateKey: string) => {
    // Onboarding needs the account up front, so its address is derived from the key and put into
    // checksum form first.
    const address = toChecksumAddress((await toKeyPair(privateKey)).address);
    // A private key stands for a single account, hence one entry with index 0.
    await createWallet({
      onboardingMode: OnBoardingMode.IMPORT,
      type: 'import_private_key',
      privateKey,
      defaultAccounts: [{ address, index: 0, type: WalletType.PRIVATE_KEY }],
    });
  };

  // The returned functions both take the private key, so the caller need not know which path it is
  // on.
  return isAddMore ? add : setUp;
}
