import { actionQueue } from 'app/connections/actionQueue';
import type { SiteAction } from 'app/connections/actionQueueSlice';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { type Ref, type RefObject, useLayoutEffect, useRef } from 'react';

/** What each of these sheets gets. */
export interface ActionSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  action: SiteAction;
}

interface Approval {
  /** Gives what the asker gets to know; nothing refuses the request. */
  onApprove?: () => { result?: unknown } | undefined;
  onReject?: () => void;
}

/**
 * The frame of every sheet that a site's request is answered in. A button only marks what was decided; the
 * sheet's closing answers, so that one which is dragged away refuses.
 */
export function useApprovalBottomsheet(
  { id }: SiteAction,
  sheet: RefObject<BottomSheetModalHandle | null>,
  { onApprove, onReject }: Approval,
) {
  const isApproved = useRef<boolean>(undefined);
  const isThere = useRef(true);
  useLayoutEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);
  /** The first decision holds: another may come while the sheet closes. */
  const close = (approved: boolean) => {
    isApproved.current ??= approved;
    sheet.current?.dismiss();
  };
  return {
    approve: () => close(true),
    reject: () => close(false),
    onDismiss: () => {
      // The lock takes the sheet away, not the request: it is shown again once the wallet is open.
      if (!isThere.current) return;
      const approval = isApproved.current ? (onApprove ? onApprove() : {}) : undefined;
      if (approval) {
        actionQueue.approveCurrent({ ...approval, id });
      } else {
        onReject?.();
        actionQueue.rejectCurrent({ id });
      }
    },
  };
}
