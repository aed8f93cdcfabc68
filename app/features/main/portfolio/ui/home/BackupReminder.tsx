import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { setSeedPhraseBackupRemindedAt } from 'app/core/settings/settingsSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { BottomSheet, Button, Text, useBottomSheetModal, View } from 'app/design-system';
import { Purse } from 'app/design-system/drawing/Purse';
import { Scene } from 'app/design-system/drawing/Scene';
import { Coin, Spark } from 'app/design-system/drawing/shapes';
import appLabels from 'app/design-system/labels/appLabels';
import { getBottomsheetBottomPadding } from 'app/design-system/screen/screenSizes';
import { requestInteractions } from 'app/design-system/time/waiting';
import { AuthService } from 'app/lock/AuthService';
import { CLOUD_NAME } from 'app/wallets/backups/ui/backupErrors';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { timeSince } from 'kits/timeSince';
import { WalletType } from 'kits/wallet/WalletType';
import { useEffect, useRef } from 'react';

const texts = appLabels.backupWalletBTS;

const REMIND_INTERVAL_MS = 7 * 24 * 60 * 60 * 1000;

/** Reminds the user once a week to back up a recovery phrase that has no backup yet. */
export function BackupReminder() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const sheet = useBottomSheetModal();
  const isWanted = useAppSelector(
    ({ settings, introduction, auth }) =>
      !settings.isSeedPhraseBackedUp &&
      settings.isOnboarded &&
      introduction.setupCompleted &&
      auth.currentAccount?.type === WalletType.SEED_PHRASE,
  );
  const walletId = useCurrentAccount()?.walletId ?? '';
  // The reminder must not cover another screen, such as the one that has just created the phrase.
  const isFocused = useIsFocused();
  const remindedAt = useAppSelector(state => state.settings.seedPhraseBackupRemindedAt);

  useEffect(() => {
    if (!isWanted || !isFocused || timeSince(remindedAt) <= REMIND_INTERVAL_MS) return;
    let isDue = true;
    requestInteractions(() => isDue && sheet.current?.present(), 0);
    return () => {
      isDue = false;
    };
  }, [isWanted, isFocused, remindedAt, sheet]);

  const hasStood = useRef(false);
  const remember = () => dispatch(setSeedPhraseBackupRemindedAt(Date.now()));
  const close = () => {
    // Stored before the sheet closes: meanwhile the tab may lose and regain the focus, which would open the sheet
    // again.
    remember();
    sheet.current?.dismiss();
  };
  const backUpToCloud = () => {
    close();
    requestInteractions(() => navigation.navigate('CloudSync', { mode: 'create', walletId }));
  };
  const backUp = async () => {
    close();
    if (await AuthService.confirmOwner()) {
      requestInteractions(() => navigation.navigate('ManualBackup'));
    }
  };
  return (
    <BottomSheet.Modal
      ref={sheet}
      onChange={index => {
        if (index >= 0) hasStood.current = true;
      }}
      // A link that opens another screen closes the sheet, too, maybe before the user has seen it. Only a sheet that was
      // visible counts as a reminder.
      onDismiss={() => hasStood.current && isFocused && remember()}
    >
      <BottomSheet.StyledView px="24" alignItems="center">
        <WalletWithCoins />
        <BottomSheet.Title>{texts.title}</BottomSheet.Title>
        <Text variant="body-s" textAlign="center" mb="32">
          {texts.description}
        </Text>
        <View alignSelf="stretch" gap="12" style={{ paddingBottom: getBottomsheetBottomPadding() }}>
          <Button onPress={backUpToCloud}>
            {appLabels.formatString(texts.backupOnPlatform, { platform: CLOUD_NAME })}
          </Button>
          <Button variant="secondary" onPress={backUp}>
            {texts.buttonContinue}
          </Button>
          <Button variant="plain-monochrome" onPress={close}>
            {texts.buttonSkip}
          </Button>
        </View>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}

const WalletWithCoins = () => (
  <Scene width={197} ratio={0.96}>
    <Coin x={92} y={62} radius={30} paint="sun" />
    <Coin x={226} y={52} radius={22} paint="sea" />
    <Purse x={160} y={180} scale={1.2} />
    <Spark x={40} y={104} size={10} paint="snow" />
    <Spark x={288} y={112} size={8} paint="violet" />
  </Scene>
);
