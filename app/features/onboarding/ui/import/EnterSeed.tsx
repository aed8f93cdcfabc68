import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { useState } from 'react';
import { normalizeSecret } from '../../rules/importedSecret';
import { SeedPhraseInput } from './SeedPhraseInput';
import { useImportSeedPhrase } from './useImportSeedPhrase';
import { useSecretKind } from './useSecretKind';

const CHECK_DELAY_MS = 300;
const label = appLabels.enterSeed;

/** Takes a seed phrase in with the account that every new wallet has. */
export function EnterSeed() {
  const { params } = useRoute<RouteProp<AuthParams, 'EnterSeed'>>();
  const isAddMore = params?.isAddMore ?? false;
  const [text, setText] = useState('');
  const settled = useDebounce(text, { wait: CHECK_DELAY_MS });
  const seedPhrase = normalizeSecret(settled);
  const isPhrase = useSecretKind(seedPhrase) === 'seedPhrase';
  const importSeedPhrase = useImportSeedPhrase(seedPhrase, isAddMore);

  const proceed = () => {
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Onboarding,
      'Enter Seed - Complete',
      { action_properties: { add_more: isAddMore } },
    );
    void importSeedPhrase();
  };

  return (
    <ScreenBox edges={['bottom']}>
      <CustomKeyboardAwareScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: 16 }}
      >
        <Text variant="display-l" role="heading" mt="S">
          {label.title}
        </Text>
        <Text variant="body-s" color="text-subdued" mt="S" mb="XL">
          {label.description}
        </Text>
        <SeedPhraseInput onSeedPhraseChange={setText} />
        <View flex={1} minHeight={24} />
        {/* A text that changed since isn't the one that would be imported. */}
        <Button disabled={!isPhrase || settled !== text} onPress={proceed}>
          {label.buttonImport}
        </Button>
      </CustomKeyboardAwareScrollView>
    </ScreenBox>
  );
}
