/*
 * Stands between the user and a secret: `Warnings` is displayed until the owner has been
 * confirmed, and then the children take its place. The switch goes one way, as nothing sets
 * `isPassed` back while the gate is mounted. Because the children aren't mounted before that,
 * effects inside them, such as the one that reads the secret in `RevealScreen`, don't run before
 * the confirmation either.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { Button, ScrollView, Text, View } from 'app/design-system';
import { FaceId } from 'app/design-system/icons/FaceId';
import { Fingerprint } from 'app/design-system/icons/Fingerprint';
import { LockOpen } from 'app/design-system/icons/LockOpen';
import { UserSquare } from 'app/design-system/icons/UserSquare';
import { Vault } from 'app/design-system/icons/Vault';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import { AuthService } from 'app/lock/AuthService';
import { usePrivateScreen } from 'app/platform/screenCapture/usePrivateScreen';
import { type ReactNode, useRef, useState } from 'react';

interface RevealGateProps {
  /**
   * The type of one set of labels stands for all of them; other label sets fit if they have the
   * same fields.
   */
  texts: typeof appLabels.recoveryPassword;
  /** The caller has already called `AuthService.confirmOwner`. */
  isPassed?: boolean;
  /**
   * Passed in as elements, which the caller creates early. So a secret must be read inside a child
   * component and not by the caller.
   */
  children: ReactNode;
}

/**
 * Shows warnings first, and renders the secret only after `AuthService.confirmOwner`. Keeps the secret out of the app
 * switcher and, on Android, out of screenshots.
 */
export function RevealGate({ texts, isPassed: isPassedBefore = false, children }: RevealGateProps) {
  // `isPassedBefore` is just the initial value. If the prop changes later, the gate doesn't open
  // or close.
  const [isPassed, setPassed] = useState(isPassedBefore);
  // Tied to `isPassed`, since the warnings contain nothing that has to be hidden.
  usePrivateScreen(isPassed);
  return isPassed ? children : <Warnings texts={texts} onPassed={() => setPassed(true)} />;
}

type WarningsProps = Pick<RevealGateProps, 'texts'> & { onPassed: () => void };

function Warnings({ texts, onPassed }: WarningsProps) {
  const navigation = useCompositedMainNavigation();
  // A ref and not state: it changes at once, so a second tap that arrives before the next render
  // already sees it.
  const isAsking = useRef(false);
  // If the owner isn't confirmed, the warnings stay and the user can try again or go back.
  const proceed = async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    if (await AuthService.confirmOwner()) onPassed();
    // Released after a refusal too, otherwise the button would do nothing from then on.
    isAsking.current = false;
  };
  return (
    <>
      <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
        <FramedIcon borderWidth={1} borderColor="border-warning" backgroundColor="surface-warning">
          <Warning size={42} weight="fill" color="icon-warning" />
        </FramedIcon>
        <Text role="heading" variant="display-s" color="text-warning">
          {texts.attentionHeading}
        </Text>
        <Text variant="body-s" color="text-warning" textAlign="center">
          {texts.attentionStrings}
        </Text>
        <View alignSelf="stretch" px="16" borderRadius="16" backgroundColor="surface-subdued">
          <Point icon={<LockOpen size={18} color="icon-warning" />}>{texts.firstWarning}</Point>
          <Point icon={<UserSquare size={18} color="icon-warning" />}>{texts.secondWarning}</Point>
          <Point icon={<Vault size={20} color="icon-warning" />} isLast>
            {texts.thirdWarning}
          </Point>
        </View>
      </ScrollView>
      <View flexDirection="row" gap="20" px="16" py="16">
        <Button variant="secondary" flex={1} onPress={() => navigation.goBack()}>
          {appLabels.reveal.cancel}
        </Button>
        <Button flex={1} prefixIcon={useSensorIcon()} onPress={proceed}>
          {appLabels.reveal.proceed}
        </Button>
      </View>
    </>
  );
}

/** The icon of the device's sensor, even if the app is locked with a PIN. */
function useSensorIcon() {
  // Comes from the settings in the store, so the icon is known without asking the device during a
  // render.
  const type = useAppSelector(state => state.settings.biometricType);
  // Without a known sensor the button has no icon; it still works, as `proceed` doesn't depend on
  // the type.
  if (!type) return undefined;
  // Two names mean a face sensor. Any other value, for example 'TouchID', gets the fingerprint.
  const Icon = type === 'Face' || type === 'FaceID' ? FaceId : Fingerprint;
  return <Icon size={20} color="text-on-primary" />;
}

interface PointProps {
  icon: ReactNode;
  isLast?: boolean;
  children: string;
}

/**
 * The icons differ in size (18 and 20), so each is centred in a column 20 wide and the texts line
 * up. The last point has no line below it.
 */
const Point = ({ icon, isLast = false, children }: PointProps) => (
  <View
    flexDirection="row"
    alignItems="center"
    gap="12"
    py="16"
    borderBottomWidth={isLast ? 0 : 1}
    borderColor="border-subdued"
  >
    <View width={20} alignItems="center">
      {icon}
    </View>
    <Text variant="body-xs" color="text-subdued" flex={1}>
      {children}
    </Text>
  </View>
);
