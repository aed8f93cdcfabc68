import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { getSeedPhrase } from 'app/wallets/state/getSeedPhrase';
import { SeedPhraseView } from 'app/wallets/ui/SeedPhraseView';
import { useEffect, useState } from 'react';
import { CopySecret } from '../reveal/RevealScreen';

const label = appLabels.manualBackup;

/** Shows the current account's phrase, to be written down. */
export function ManualBackup() {
  const { passcode } = useRoute<RouteProp<MainParams, 'ManualBackup'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const [phrase, setPhrase] = useState<string>();
  const [failure, setFailure] = useState<string>();
  useEffect(() => {
    dispatch(getSeedPhrase({ password: passcode }))
      .unwrap()
      .then(setPhrase, reason => setFailure(String(reason)));
  }, [dispatch, passcode]);
  return (
    <ScreenBox edges={['bottom']}>
      <ScrollView contentContainerStyle={{ flexGrow: 1, gap: 16, paddingVertical: 16 }}>
        <Text role="heading" variant="display-l">
          {label.title}
        </Text>
        <Text variant="body-s" color="text-subdued">
          {label.description}
        </Text>
        <View borderWidth={1} borderColor="border-subdued" borderRadius="20" minHeight={216}>
          {phrase ? (
            <SeedPhraseView seeds={phrase.split(' ')} />
          ) : (
            <View flex={1} alignItems="center" justifyContent="center" p="20">
              {failure ? (
                <Text role="alert" color="text-critical" textAlign="center">
                  {failure}
                </Text>
              ) : (
                <CircleIndicator size={24} />
              )}
            </View>
          )}
        </View>
        {phrase && <CopySecret secret={phrase} />}
        <View flex={1} />
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.guideText}
        </Text>
      </ScrollView>
      <Button
        mb="16"
        disabled={!phrase}
        onPress={() => phrase && navigation.navigate('ConfirmBackup', { seedPhrase: phrase })}
      >
        {label.continueButton}
      </Button>
    </ScreenBox>
  );
}
