import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { Lock } from 'app/design-system/icons/Lock';
import { UserSquare } from 'app/design-system/icons/UserSquare';
import { Wallet } from 'app/design-system/icons/Wallet';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { AuthService } from 'app/lock/AuthService';
import type { ReactNode } from 'react';

interface RevealGateProps {
  texts: typeof appLabels.privateKey | typeof appLabels.recoveryPhrase;
  onPassed: () => void;
}

/** Warns of what a secret is worth, and asks who is there before it is shown. */
export function RevealGate({ texts, onPassed }: RevealGateProps) {
  const navigation = useCompositedMainNavigation();
  const isLockOn = useAppSelector(state => state.auth.appLockEnabled);
  const proceed = async () => {
    if (!isLockOn || (await AuthService.authenticate())) onPassed();
  };
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={texts.screenTitle} />
      <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
        <View
          width={72}
          height={72}
          alignItems="center"
          justifyContent="center"
          borderRadius="20"
          borderWidth={1}
          borderColor="border-warning"
          backgroundColor="surface-warning"
        >
          <Warning size={42} weight="fill" color="icon-warning" />
        </View>
        <Text variant="display-s" color="text-warning">
          {texts.attentionHeading}
        </Text>
        <Text variant="body-s" color="text-warning" textAlign="center">
          {texts.attentionStrings}
        </Text>
        <View px="16" borderRadius="16" backgroundColor="surface-subdued">
          <Point icon={<Lock size={18} color="icon-warning" />}>{texts.firstWarning}</Point>
          <Point icon={<UserSquare size={18} color="icon-warning" />}>{texts.secondWarning}</Point>
          <Point icon={<Wallet size={18} color="icon-warning" />} isLast>
            {texts.thirdWarning}
          </Point>
        </View>
      </ScrollView>
      <View flexDirection="row" gap="20" px="16" pb="16">
        <Button variant="secondary" flex={1} onPress={() => navigation.goBack()}>
          {appLabels.reveal.cancel}
        </Button>
        <Button flex={1} onPress={proceed}>
          {appLabels.reveal.proceed}
        </Button>
      </View>
    </ScreenBox>
  );
}

interface PointProps {
  icon: ReactNode;
  isLast?: boolean;
  children: string;
}

const Point = ({ icon, isLast = false, children }: PointProps) => (
  <View
    flexDirection="row"
    alignItems="center"
    gap="12"
    py="16"
    borderBottomWidth={isLast ? 0 : 1}
    borderColor="border-subdued"
  >
    {icon}
    <Text variant="body-xs" color="text-subdued" flex={1}>
      {children}
    </Text>
  </View>
);
