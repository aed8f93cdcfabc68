/*
 * Presents three features of wallets with an e-mail sign-in above a button that starts it. The
 * rows come from a fixed list, and the sign-in itself is left to `useWalletByEmail`. That hook
 * gets the route's `type`, so it can tell a first wallet from a further one.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { TrackingCategory } from 'app/core/tracking/trackingManager';
import { Button, View } from 'app/design-system';
import { ClockCounterClockwise } from 'app/design-system/icons/ClockCounterClockwise';
import { Lightning } from 'app/design-system/icons/Lightning';
import { ShieldCheckered } from 'app/design-system/icons/ShieldCheckered';
import appLabels from 'app/design-system/labels/appLabels';
import { MethodRow } from 'app/wallets/ui/ImportMethods';
import { useWalletByEmail } from 'app/wallets/ziveder/ui/useWalletByEmail';
import { MailPicture } from './drawings/mailPictures';
import { StepScreen } from './StepScreen';

const texts = appLabels.register;
/**
 * Each entry joins the texts of a feature with an icon and is spread into `MethodRow` as its
 * props. The title is also the React key, so two features must not share one.
 */
const features = [
  { ...texts.features.login, Icon: Lightning },
  { ...texts.features.security, Icon: ShieldCheckered },
  { ...texts.features.recovery, Icon: ClockCounterClockwise },
];

/** Explains wallets with an e-mail sign-in, and starts the sign-in. */
export function RegisterEmailSocial() {
  const { params } = useRoute<RouteProp<SharedParams, 'RegisterEmailSocial'>>();
  // The hook returns the function that starts the sign-in. Nothing starts until the button calls
  // it. Missing params count as 'new'.
  const register = useWalletByEmail({
    mode: 'register',
    type: params?.type ?? 'new',
    category: TrackingCategory.Onboarding,
  });
  return (
    <StepScreen
      Picture={MailPicture}
      title={texts.withEmail}
      footer={<Button onPress={register}>{texts.title}</Button>}
    >
      <View mt="20" gap="16">
        {features.map(feature => (
          <MethodRow key={feature.title} {...feature} />
        ))}
      </View>
    </StepScreen>
  );
}
