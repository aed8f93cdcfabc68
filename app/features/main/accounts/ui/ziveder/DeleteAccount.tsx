/*
 * Deletes an account at the remote service in steps that the user has to take in order: a swipe
 * opens a signing sheet, signing there starts the deletion, and the deletion gets the local
 * removal of the wallet as a callback. A swipe by itself deletes nothing, because the request
 * hangs on the sheet's `onSign`. Both the sheet and the deletion work from the route's `walletId`,
 * which the screen resolves to the address of the wallet's first account.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { ACCOUNT_SERVICE_URL } from 'app/core/config/buildConfig';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, ScrollView, Text, useBottomSheetModal, View } from 'app/design-system';
import { CurrencyCircleDollar } from 'app/design-system/icons/CurrencyCircleDollar';
import { Timer } from 'app/design-system/icons/Timer';
import { Trash } from 'app/design-system/icons/Trash';
import { UserSquare } from 'app/design-system/icons/UserSquare';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import { SwipeButton } from 'app/design-system/swipe/SwipeButton';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { deleteAccount } from 'app/wallets/ziveder/state/accountService';
import { SignPermissionModal } from './SignPermissionModal';
import { useRemoveZivederWallet } from './useRemoveZivederWallet';

const texts = appLabels.deleteAccount;
/**
 * Matched by position to the notes in `texts.warning.noteText`: the first note gets `Trash`, the
 * second `UserSquare`. Reordering the notes means reordering this list too.
 */
const ICONS = [Trash, UserSquare, CurrencyCircleDollar, Timer];
const TOLD_AFTER_MS = 2000;

/** Asks the Ziveder service to delete the account of a wallet, and removes the wallet from the device. */
export function DeleteAccount() {
  const { walletId } = useRoute<RouteProp<MainParams, 'DeleteAccount'>>().params;
  const navigation = useCompositedMainNavigation();
  const sheet = useBottomSheetModal();
  const remove = useDeletion(walletId);
  // Read with `getState` on each render, without a subscription. If the wallet is not found or has
  // no account, this is undefined, the sheet is not rendered, and a swipe finds no handle to
  // present.
  const address = findMpcWallet(walletId)?.getState().accounts[0]?.address;
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <ScrollView contentContainerStyle={{ padding: 20, gap: 16, alignItems: 'center' }}>
        <FramedIcon borderWidth={1} borderColor="border-warning" backgroundColor="surface-warning">
          <Warning size={42} weight="fill" color="icon-warning" />
        </FramedIcon>
        <Text role="heading" variant="display-s" color="text-warning">
          {texts.warning.title}
        </Text>
        <Text variant="body-s" color="text-warning" textAlign="center">
          {texts.warning.subTitle}
        </Text>
        <View alignSelf="stretch" px="16" borderRadius="16" backgroundColor="surface-subdued">
          {texts.warning.noteText.map((note, index) => {
            // A fifth note has no entry at index 4 and falls back to `Trash`.
            const Icon = ICONS[index] ?? Trash;
            return (
              <View key={note} flexDirection="row" alignItems="center" gap="12" py="12">
                <Icon size={20} weight="fill" color="icon-warning" />
                <Text variant="body-s" color="text-subdued" flex={1}>
                  {note}
                </Text>
              </View>
            );
          })}
        </View>
      </ScrollView>
      <View px="20" pt="8" pb="16" gap="8">
        <SwipeButton
          icon={<Trash size={20} color="white" />}
          text={appLabels.resetWallet.confirmButton}
          onSwiped={() => sheet.current?.present()}
        />
        <Button variant="plain-monochrome" onPress={() => navigation.goBack()}>
          {appLabels.buttons.cancel}
        </Button>
      </View>
      {address !== undefined && (
        <SignPermissionModal
          ref={sheet}
          address={address}
          service={{
            name: appLabels.signPermission.service,
            host: new URL(ACCOUNT_SERVICE_URL).host,
          }}
          permissions={[appLabels.signPermission.deleteAccount]}
          onSign={remove}
        />
      )}
    </ScreenBox>
  );
}

function useDeletion(walletId: string) {
  const runBehindOverlay = useBehindOverlay();
  const removeWallet = useRemoveZivederWallet('Delete Wallet');
  return () =>
    runBehindOverlay(async () => {
      // `deleteAccount` receives the local removal as a callback and so controls when it runs. If
      // it rejects, the next line is skipped and no success message appears.
      await deleteAccount(() => removeWallet(walletId));
      // The removal may already have navigated away, so the message must not depend on this screen
      // being mounted. The timer is not awaited: the task behind the overlay ends without these
      // two seconds.
      setTimeout(() => Toast.arise({ content: texts.deleted, intent: 'common' }), TOLD_AFTER_MS);
    });
}
