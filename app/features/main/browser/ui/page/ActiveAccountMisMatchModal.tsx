import { notifySwitchedToAccount } from 'app/connections/notifySwitchedToAccount';
import { DAppInfo } from 'app/connections/ui/DAppInfo';
import { useAppDispatch } from 'app/core/store/hooks';
import { BottomSheet, Button, Text, useBottomSheetModal, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ArrowDown } from 'app/design-system/icons/ArrowDown';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useSheetTakesTaps } from 'app/transactions/review/useTakesTaps';
import { changeAccount } from 'app/wallets/state/authSlice';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { useAccount, useOwnerAddress } from 'app/wallets/ui/useWallets';
import { createQueue } from 'kits/createQueue';
import { timeSince } from 'kits/timeSince';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';

const label = appLabels.activeAccountMismatch;

/**
 * No new prompt for this long after a refusal: a page that asks again and again mustn't keep the user from leaving it.
 */
const PAUSE_MS = 10_000;

interface Mismatch {
  /** The account that the site asks for. */
  address: string;
  metadata?: Parameters<typeof DAppInfo>[0]['data'];
  /** Aborted when the page that asks is gone. */
  signal?: AbortSignal;
}

export interface AccountMismatchHandle {
  /** Resolves when the user has decided, or has closed the sheet in any other way. Later prompts wait until then. */
  ask: (mismatch: Mismatch) => Promise<void>;
}

/** Offers to switch to the account that a site asks for. */
export function ActiveAccountMisMatchModal({ ref }: { ref: Ref<AccountMismatchHandle> }) {
  const dispatch = useAppDispatch();
  const sheet = useBottomSheetModal();
  const [mismatch, setMismatch] = useState<Mismatch>();
  const { takesTaps, onChange } = useSheetTakesTaps();
  const current = useOwnerAddress();
  const address = mismatch?.address ?? '';
  const wanted = useAccount(address.toLowerCase());

  const declinedAt = useRef(0);
  /** `undefined` while the sheet is closed. */
  const showing = useRef<{ end: () => void; isAccepted?: boolean }>(undefined);
  const show = useLatestHandler((next: Mismatch, end: () => void) => {
    // The previous prompt may already have switched to this account, or the page may be gone.
    const isGone = next.signal?.aborted || !sheet.current;
    const isDeclined = timeSince(declinedAt.current) < PAUSE_MS;
    if (isGone || isDeclined || next.address.toLowerCase() === current) {
      end();
      return;
    }
    const shown = { end };
    showing.current = shown;
    next.signal?.addEventListener('abort', () => {
      if (showing.current === shown) close(false);
    });
    setMismatch(next);
    sheet.current?.present();
  });
  // Ends the prompt if the sheet is unmounted. This happens when the wallet is locked.
  useEffect(() => () => showing.current?.end(), []);
  const [inTurn] = useState(createQueue);
  useImperativeHandle(
    ref,
    () => ({ ask: next => inTurn(() => new Promise(end => show(next, end))) }),
    [inTurn, show],
  );

  const close = (isAccepted: boolean) => {
    if (showing.current) showing.current.isAccepted ??= isAccepted;
    sheet.current?.dismiss();
  };
  const finish = () => {
    const { end, isAccepted } = showing.current ?? {};
    showing.current = undefined;
    if (!isAccepted) declinedAt.current = Date.now();
    requestInteractions(async () => {
      try {
        if (!isAccepted || !wanted) return;
        await dispatch(changeAccount(wanted));
        await notifySwitchedToAccount(wanted.address);
      } finally {
        end?.();
      }
    }, 0);
  };
  return (
    <BottomSheet.Modal ref={sheet} onChange={onChange} onDismiss={finish}>
      <BottomSheet.StyledView px="20" pt="8" gap="16">
        {mismatch?.metadata && <DAppInfo data={mismatch.metadata} />}
        <BottomSheet.Title mt="0" mb="0">
          {label.title}
        </BottomSheet.Title>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.description}
        </Text>
        <View>
          {current !== '' && (
            <AccountInfo
              address={current}
              borderRadius="12"
              borderWidth={1}
              borderColor="border-default"
              style={{ borderStyle: 'dashed' }}
            />
          )}
          <View alignItems="center" zIndex={1} my="4" aria-hidden>
            <ArrowDown size={20} color="icon-subdued" />
          </View>
          {address !== '' && (
            <AccountInfo address={address} borderRadius="12" backgroundColor="surface-subdued" />
          )}
        </View>
        <View flexDirection="row" gap="12">
          <Button flex={1} variant="subtle" onPress={() => close(false)}>
            {label.no}
          </Button>
          <Button flex={1} disabled={!takesTaps} onPress={() => close(true)}>
            {label.yes}
          </Button>
        </View>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
