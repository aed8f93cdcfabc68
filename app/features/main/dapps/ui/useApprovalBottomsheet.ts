import { actionQueue } from 'app/connections/actionQueue';
import type { SiteAction } from 'app/connections/actionQueueSlice';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { useSheetTakesTaps } from 'app/transactions/review/useTakesTaps';
import { type Ref, useLayoutEffect, useRef } from 'react';

/** What each of these sheets gets. */
export interface ActionSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  action: SiteAction;
}

interface Approval {
  /** Whether all is there that is to be read. */
  isWhole?: boolean;
  /** Gives what the asker gets to know; nothing refuses the request. */
  onApprove?: () => { result?: unknown } | undefined;
  onReject?: () => void;
}

/**
 * The frame of every sheet that a site's request is answered in. A button only marks what was decided; the
 * sheet's closing answers, so that one which is dragged away refuses. Until it takes taps there is no `approve`.
 */
export function useApprovalBottomsheet(
  { id }: SiteAction,
  ref: Ref<BottomSheetModalHandle>,
  { isWhole, onApprove, onReject }: Approval,
) {
  const sheet = useForwardBottomSheetModal(ref);
  const { takesTaps, onChange } = useSheetTakesTaps(isWhole);
  const isApproved = useRef<boolean>(undefined);
  const isMounted = useRef(true);
  useLayoutEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  /** The first decision holds: another may come while the sheet closes. */
  const close = (approved: boolean) => {
    isApproved.current ??= approved;
    sheet.current?.dismiss();
  };
  const onDismiss = () => {
    // The lock takes the sheet away, not the request: it is shown again once the wallet is open.
    if (!isMounted.current) return;
    const approval = isApproved.current ? (onApprove ? onApprove() : {}) : undefined;
    if (approval) {
      actionQueue.approveCurrent({ ...approval, id });
    } else {
      onReject?.();
      actionQueue.rejectCurrent({ id });
    }
  };
  return {
    /** For the sheet itself. */
    frame: { ref: sheet, onChange, onDismiss },
    approve: takesTaps ? () => close(true) : undefined,
    reject: () => close(false),
  };
}
