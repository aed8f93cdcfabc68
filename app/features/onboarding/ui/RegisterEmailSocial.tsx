import { Button, Text, View } from 'app/design-system';
import { ClockCounterClockwise } from 'app/design-system/icons/ClockCounterClockwise';
import { Lightning } from 'app/design-system/icons/Lightning';
import { ShieldCheckered } from 'app/design-system/icons/ShieldCheckered';
import appLabels from 'app/design-system/labels/appLabels';
import { MethodRow } from 'app/wallets/ui/ImportMethods';
import { MailPicture } from './drawings/mailPictures';
import { StepScreen } from './StepScreen';

const texts = appLabels.register;
const features = [
  { ...texts.features.login, Icon: Lightning },
  { ...texts.features.security, Icon: ShieldCheckered },
  { ...texts.features.recovery, Icon: ClockCounterClockwise },
];

/** What a wallet with an e-mail sign-in is like. */
export function RegisterEmailSocial() {
  return (
    <StepScreen
      Picture={MailPicture}
      title={texts.withEmail}
      footer={
        <>
          <Button disabled>{texts.title}</Button>
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.emailNotAvailableYet}
          </Text>
        </>
      }
    >
      <View mt="20" gap="16">
        {features.map(feature => (
          <MethodRow key={feature.title} {...feature} />
        ))}
      </View>
    </StepScreen>
  );
}
