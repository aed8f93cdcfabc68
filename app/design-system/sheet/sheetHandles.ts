import type KitBottomSheet from '@gorhom/bottom-sheet';
import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { type Ref, type RefObject, useImperativeHandle, useRef } from 'react';

/** What a screen does with a docked sheet. Index -1 is closed, 0 the first open position. */
export type BottomSheetHandle = Pick<KitBottomSheet, 'close' | 'collapse' | 'snapToIndex'>;

/** What a screen does with a modal sheet. */
export type BottomSheetModalHandle = BottomSheetHandle &
  Pick<BottomSheetModal<unknown>, 'present' | 'dismiss'>;

/** The holder of a sheet's handle, for the screen that opens and closes the sheet. */
export function useBottomSheetModal(first: BottomSheetModalHandle | null = null) {
  return useRef(first);
}

// A sheet may come later than the component that forwards it: ask for it at each call.
const forwardDocked = (sheet: RefObject<BottomSheetHandle | null>): BottomSheetHandle => ({
  close: configs => sheet.current?.close(configs),
  collapse: configs => sheet.current?.collapse(configs),
  snapToIndex: (index, configs) => sheet.current?.snapToIndex(index, configs),
});

/** The holder of a docked sheet's handle, which the given reference reaches too. */
export function useForwardBottomSheet(forwarded?: Ref<BottomSheetHandle>) {
  const sheet = useRef<KitBottomSheet>(null);
  useImperativeHandle(forwarded, () => forwardDocked(sheet), []);
  return sheet;
}

/** The holder of a modal sheet's handle, which the given reference reaches too. */
export function useForwardBottomSheetModal(forwarded?: Ref<BottomSheetModalHandle>) {
  const sheet = useRef<BottomSheetModalHandle>(null);
  useImperativeHandle(
    forwarded,
    () => ({
      ...forwardDocked(sheet),
      present: data => sheet.current?.present(data),
      dismiss: configs => sheet.current?.dismiss(configs),
    }),
    [],
  );
  return sheet;
}

export const useForwardDialog = useForwardBottomSheetModal;
