import { actionQueue } from 'app/connections/actionQueue';
import type { SiteAction } from 'app/connections/actionQueueSlice';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { useSheetTakesTaps } from 'app/transactions/review/useTakesTaps';
import { type Ref, useLayoutEffect, useRef } from 'react';

/** The props of every sheet for a site's request. */
export interface ActionSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  action: SiteAction;
}

interface Approval {
  /** False while the sheet still loads something that the user should read. Default: true. */
  isWhole?: boolean;
  /** Returns the answer to the request. `undefined` refuses the request. */
  onApprove?: () => { result?: unknown } | undefined;
  onReject?: () => void;
}

/**
 * Used by every sheet that answers a site's request. A button only records the decision. The request is answered when
 * the sheet closes, so dragging the sheet away refuses it. `approve` is `undefined` until the complete sheet has been
 * visible for a second.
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
  /** The first decision counts: the user may tap again while the sheet closes. */
  const close = (approved: boolean) => {
    isApproved.current ??= approved;
    sheet.current?.dismiss();
  };
  const onDismiss = () => {
    // Locking the wallet removes the sheet, but not the request: the sheet is shown again after the unlock.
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
    /** Pass these props to the sheet. */
    frame: { ref: sheet, onChange, onDismiss },
    approve: takesTaps ? () => close(true) : undefined,
    reject: () => close(false),
  };
}
