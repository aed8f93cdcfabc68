import type { BottomSheetModal, BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { type Ref, useImperativeHandle, useState } from 'react';
import type { BottomSheetModalHandle } from './sheetHandles';

type KitModal = BottomSheetModal<unknown>;
type Callbacks = Pick<BottomSheetModalProps, 'onAnimate' | 'onDismiss'>;

/**
 * Presents and dismisses a sheet of the kit, whatever the order and the moment. The kit by itself
 * never opens a sheet again that was dismissed before it had opened, and forgets one that is
 * presented while it closes.
 */
class ModalControl implements BottomSheetModalHandle {
  /** The kit makes its handle anew with every change of the sheet, and old ones go wrong. */
  readonly kit: { current: KitModal | null } = { current: null };
  private phase: 'closed' | 'opening' | 'unwanted' | 'open' | 'dismissing' = 'closed';
  private next: { data: unknown } | undefined;

  present = (data?: unknown) => {
    if (this.phase === 'dismissing') {
      this.next = { data };
      return;
    }
    if (this.phase !== 'open') this.phase = 'opening';
    this.kit.current?.present(data);
  };

  dismiss: KitModal['dismiss'] = configs => {
    this.next = undefined;
    if (this.phase === 'opening') this.phase = 'unwanted';
    if (this.phase !== 'open') return;
    this.phase = 'dismissing';
    this.kit.current?.dismiss(configs);
  };

  close: KitModal['close'] = configs => {
    if (this.phase === 'open') this.kit.current?.close(configs);
    else this.dismiss();
  };

  collapse: KitModal['collapse'] = configs => this.kit.current?.collapse(configs);

  snapToIndex: KitModal['snapToIndex'] = (index, configs) =>
    this.kit.current?.snapToIndex(index, configs);

  /** The kit has measured the sheet and moves it: from now on it can be dismissed. */
  animated() {
    const isUnwanted = this.phase === 'unwanted';
    if (isUnwanted || this.phase === 'opening') this.phase = 'open';
    if (isUnwanted) this.dismiss();
  }

  dismissed() {
    this.phase = 'closed';
    const { next } = this;
    this.next = undefined;
    if (next) this.present(next.data);
  }
}

/** The control of a modal sheet, as its handle, and what the kit must tell it. */
export function useModalControl(
  forwarded: Ref<BottomSheetModalHandle> | undefined,
  { onAnimate, onDismiss }: Callbacks,
) {
  const [control] = useState(() => new ModalControl());
  useImperativeHandle(forwarded, () => control, [control]);
  const callbacks: Callbacks = {
    onAnimate: (...positions) => {
      control.animated();
      onAnimate?.(...positions);
    },
    onDismiss: () => {
      control.dismissed();
      onDismiss?.();
    },
  };
  return { control, callbacks };
}
