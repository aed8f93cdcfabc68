import type KitBottomSheet from '@gorhom/bottom-sheet';
import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { type Ref, type RefObject, useImperativeHandle, useRef } from 'react';

/** Controls a sheet that is part of a screen. Index -1 is closed, 0 the first open position. */
export type BottomSheetHandle = Pick<KitBottomSheet, 'close' | 'collapse' | 'snapToIndex'>;

export type BottomSheetModalHandle = BottomSheetHandle &
  Pick<BottomSheetModal<unknown>, 'present' | 'dismiss'>;

/** A ref for a sheet's handle, for the screen that opens and closes the sheet. */
export function useBottomSheetModal(first: BottomSheetModalHandle | null = null) {
  return useRef(first);
}

// Read `sheet.current` with each call: the sheet may mount later than the component that forwards its handle.
const forwardDocked = (sheet: RefObject<BottomSheetHandle | null>): BottomSheetHandle => ({
  close: configs => sheet.current?.close(configs),
  collapse: configs => sheet.current?.collapse(configs),
  snapToIndex: (index, configs) => sheet.current?.snapToIndex(index, configs),
});

/** A ref for a sheet that is part of a screen. The caller's ref controls the same sheet. */
export function useForwardBottomSheet(forwarded?: Ref<BottomSheetHandle>) {
  const sheet = useRef<KitBottomSheet>(null);
  useImperativeHandle(forwarded, () => forwardDocked(sheet), []);
  return sheet;
}

/** A ref for a modal sheet. The caller's ref controls the same sheet. */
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
