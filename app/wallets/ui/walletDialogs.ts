/*
 * Holds the questions and notices about wallets and accounts, each as a function that opens one
 * alert. The functions return at once and give no result: the answer arrives through the callback
 * of the pressed button. Deleting, recovering or signing in is therefore up to the caller. Texts
 * come from the shared labels, and some get a number or an email address filled in.
 */
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import type { AlertButton } from 'app/platform/alert/types';
import { MAX_MPC_WALLET, MAX_SEED_WALLET } from '../walletRecords';

const { buttons, common, deleteAccount, deleteWalletWithoutBackup, dialog, formatString, prompt } =
  appLabels;

type Action = () => void;

/**
 * Without `onPress`, the button has no action and the caller isn't told of the choice.
 */
const cancel = (onPress?: Action): AlertButton => ({
  text: common.cancel,
  style: 'cancel',
  onPress,
});
/**
 * Shared by several dialogs, so one that needs a handler spreads it into a new object instead of
 * changing it.
 */
const preferredOk: AlertButton = { text: common.ok, isPreferred: true };

/**
 * The limit is filled into the message from the same constant that the check uses, so the text
 * can't disagree with the rule. With a seed limit of 3, it speaks of 3 phrases.
 */
function showReachLimitDialog(message: string, limit: number): void {
  alert({
    title: dialog.reachLimit,
    message: formatString(message, limit),
    buttons: [{ text: common.ok }],
    cancelable: true,
  });
}

export const showReachLimitSeedsDialog = (): void =>
  showReachLimitDialog(dialog.seedsReachLimit, MAX_SEED_WALLET);

export const showReachLimitMpcDialog = (): void =>
  showReachLimitDialog(dialog.mpcReachLimit, MAX_MPC_WALLET);

/**
 * Both answers have a callback here, so the caller also learns that the user declined.
 */
export function showExpiredSessionDialog(onYes: Action, onCancel: Action): void {
  alert({
    title: dialog.expiredSessionTitle,
    message: dialog.expiredSessionSubTitle,
    buttons: [cancel(onCancel), { text: buttons.yes, isPreferred: true, onPress: onYes }],
  });
}

export function showAccountLinkedWithOtherWallet(): void {
  alert({
    title: dialog.accountLinkedTitle,
    message: dialog.accountLinkedSubTitle,
    buttons: [{ text: buttons.understand, isPreferred: true }],
  });
}

/**
 * Cancel reports nothing; the account's fate is decided only by one of the two callbacks.
 */
export function showDeleteAccountAskBackup(onBackup: Action, onAccept: Action): void {
  const { title, message, backup, accept } = deleteAccount.askBackup;
  askForBackup({ title, message }, [backup, onBackup], [accept, onAccept]);
}

export function showDeleteWalletAskBackup(onSetup: Action, onAllow: Action): void {
  const { title, message, setup, allow } = deleteWalletWithoutBackup;
  askForBackup({ title, message }, [setup, onSetup], [allow, onAllow]);
}

/**
 * Each text comes in a pair with its action, so a label can't end up on the wrong handler. The
 * first pair is the way to a backup, the second goes on without one and is styled as destructive.
 */
function askForBackup(
  texts: { title: string; message: string },
  [backup, onBackup]: [string, Action],
  [accept, onAccept]: [string, Action],
): void {
  alert({
    ...texts,
    buttons: [
      cancel(),
      { text: backup, onPress: onBackup },
      { text: accept, style: 'destructive', isPreferred: true, onPress: onAccept },
    ],
  });
}

/**
 * Only the confirming button has an action, so nothing is deleted on cancel.
 */
export function showDeleteAccountConfirm(onConfirm: Action): void {
  alert({
    ...deleteAccount.confirm,
    buttons: [
      { text: prompt.cancelBtn, style: 'cancel' },
      { text: buttons.understand, style: 'destructive', isPreferred: true, onPress: onConfirm },
    ],
  });
}

/**
 * Refusing has no callback: the deletion is already under way, and only `onRecover` lets the
 * caller stop it.
 */
export function showDeletingAccount(email: string, onRecover: Action): void {
  const { title, message, recover } = deleteAccount.deleting;
  alert({
    title,
    message: formatString(message, email),
    // The dialog's buttons must work even after the app has locked itself: the question isn't asked again, and without
    // an answer the account would be deleted.
    outlivesLock: true,
    buttons: [
      { text: recover, isPreferred: true, onPress: onRecover },
      { text: buttons.no, style: 'cancel' },
    ],
  });
}

export function showNotBackedUpMpcAccount(): void {
  alert({ title: '', message: dialog.mpcNotBackedUpYet, buttons: [preferredOk] });
}

/**
 * `onClose` runs when OK is pressed; it may be left out if nothing has to follow.
 */
export function showViewOnlyAddress(onClose?: Action): void {
  alert({
    title: dialog.requestViewOnlyAddressTitle,
    message: dialog.requestViewOnlyAddressSubtitle,
    buttons: [{ ...preferredOk, onPress: onClose }],
  });
}
