/*
 * Shows one step with a picture, a text and a single button, which records the click and then goes
 * to "LegacyUnlock". The step is told to offer no way back, so the button is the only way on that
 * this component provides. Nothing is migrated here, and the next screen gets no parameters.
 */
import { useAuthNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { ElevationPicture } from '../drawings/ElevationPicture';
import { StepScreen } from '../StepScreen';

const texts = appLabels.exploreNewWallet;

/** Welcomes users whose wallets come from an older install. */
export function ExploreNewWallet() {
  const navigation = useAuthNavigation();
  const goOn = () => {
    trackClick(TrackingCategory.MigrateSeed, 'Start Migrate');
    navigation.navigate('LegacyUnlock');
  };
  return (
    <StepScreen
      hasWayBack={false}
      Picture={ElevationPicture}
      title={texts.title}
      description={texts.description}
      footer={<Button onPress={goOn}>{commonLabel.continue}</Button>}
    />
  );
}
