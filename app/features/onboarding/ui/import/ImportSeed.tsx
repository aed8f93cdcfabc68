import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { ScreenBox, Text } from 'app/design-system';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { Segment } from 'app/design-system/tabs/Segment';
import { useCheckWalletLimit } from 'app/wallets/ui/useCheckWalletLimit';
import { useLayoutEffect, useState } from 'react';
import type { SecretKind } from '../../rules/importedSecret';
import { LimitPanel } from './LimitPanel';
import { SecretForm } from './SecretForm';
import { useImportPrivateKey } from './useImportPrivateKey';

const label = appLabels.importWallet;

const KINDS: SecretKind[] = ['seedPhrase', 'privateKey'];
const SEGMENTS = KINDS.map(kind => ({ value: kind, title: label.segments[kind] }));
const PRIVATE_KEY_INDEX = KINDS.indexOf('privateKey');
const SEGMENT_SHARE = 0.7;

/** Takes an existing wallet in, by its seed phrase or by one private key. */
export function ImportSeed() {
  const { params } = useRoute<RouteProp<AuthParams, 'ImportSeed'>>();
  const { isAddMore = false, defaultIndex } = params ?? {};
  const navigation = useNavigation();
  const importPrivateKey = useImportPrivateKey(isAddMore);
  const width = useScreenWidth() * SEGMENT_SHARE;
  const { seedsReachLimit } = useCheckWalletLimit();
  const [index, setIndex] = useState(defaultIndex === PRIVATE_KEY_INDEX ? PRIVATE_KEY_INDEX : 0);
  const kind = KINDS[index] ?? 'seedPhrase';

  useLayoutEffect(() => {
    if (seedsReachLimit) setIndex(PRIVATE_KEY_INDEX);
  }, [seedsReachLimit]);

  const proceed = (secret: string) => {
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Onboarding,
      'Import Seed - Complete',
      { action_properties: { add_more: isAddMore } },
    );
    if (kind === 'privateKey') void importPrivateKey(secret);
    else navigation.navigate('DiscoverAddresses', { isAddMore, seedPhrase: secret });
  };

  return (
    <ScreenBox edges={['bottom']}>
      <CustomKeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: 16 }}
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
