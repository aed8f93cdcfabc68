import type { BottomSheetModal, BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { NavigationContext } from '@react-navigation/native';
import {
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { useLatestHandler } from '../base/hooks';
import { addScreenSheet } from './screenSheets';
import type { BottomSheetModalHandle } from './sheetHandles';

type KitModal = BottomSheetModal<unknown>;
type Callbacks = Pick<BottomSheetModalProps, 'onAnimate' | 'onChange' | 'onDismiss'>;

/** Longer than any sheet takes to close. */
const CLOSED_AFTER_MS = 1000;

type Phase =
  | 'closed'
  /** The kit was asked for it and has mounted nothing yet. */
  | 'presented'
  /** Dismissed before that. */
  | 'unwanted'
  /** Mounted, and hasn't moved yet. */
  | 'there'
  /** On its way up, or open. */
  | 'moving'
  /** On its way out. */
  | 'dismissed';

/**
 * Presents and dismisses a sheet of the kit, whatever the order and the moment. The kit by itself
 * never opens a sheet again that was dismissed before it had opened, forgets one that is presented
 * while it closes, and leaves one open that is dismissed before it has moved.
 */
export class ModalControl implements BottomSheetModalHandle {
  /** The kit makes its handle anew with every change of the sheet, and old ones go wrong. */
  readonly kit: { current: KitModal | null } = { current: null };
  private phase: Phase = 'closed';
  private next: { data: unknown } | undefined;
  /** How often it was closed. What the kit still keeps of an earlier turn isn't to be shown. */
  turn = 0;
  private onClosing: (() => void) | undefined;
  private readonly watchers = new Set<(turn: number) => void>();

  present = (data?: unknown) => {
    if (this.phase === 'dismissed') {
      this.next = { data };
      return;
    }
    if (!this.isThere()) this.phase = 'presented';
    this.kit.current?.present(data);
  };

  dismiss: KitModal['dismiss'] = configs => {
    this.next = undefined;
    if (this.phase === 'presented') this.phase = 'unwanted';
    if (!this.isThere()) return;
    // The kit may close it at once, which begins the next one.
    const { turn } = this;
    const hasMoved = this.phase === 'moving';
    this.phase = 'dismissed';
    this.onClosing?.();
    this.kit.current?.dismiss(configs);
    // Asked twice, the kit takes a sheet away at once.
    if (!hasMoved) this.kit.current?.dismiss();
    setTimeout(this.closeUnlessClosed, CLOSED_AFTER_MS, turn);
  };

  /** The kit doesn't say when it leaves one open, and nobody else could close that any more. */
  private closeUnlessClosed = (turn: number) => {
    if (this.phase !== 'dismissed' || this.turn !== turn) return;
    this.kit.current?.dismiss();
    setTimeout(this.closeUnlessClosed, CLOSED_AFTER_MS, turn);
  };

  /** The kit's own `close` comes to nothing on a sheet that it hasn't measured yet. */
  close: KitModal['close'] = configs => this.dismiss(configs);

  collapse: KitModal['collapse'] = configs => this.kit.current?.collapse(configs);

  snapToIndex: KitModal['snapToIndex'] = (index, configs) =>
    this.kit.current?.snapToIndex(index, configs);

  /** The sheet is still seen for a while after it was dismissed, which it tells by `onClosing`. */
  onMount = (onClosing?: () => void) => {
    this.onClosing = onClosing;
    const isUnwanted = this.phase === 'unwanted';
    this.phase = 'there';
    if (isUnwanted) this.dismiss();
  };

  onAnimate(toIndex: number) {
    if (toIndex >= 0) this.onMove();
  }

  onChange(index: number) {
    if (index < 0) return;
    // The sheet has opened nevertheless: its first frame came after the dismissal.
    if (this.phase === 'dismissed') this.kit.current?.dismiss();
    else this.onMove();
  }

  /** The kit may tell it late, of a sheet that is no longer there. */
  private onMove() {
    if (this.phase === 'there') this.phase = 'moving';
  }

  onDismiss() {
    this.phase = 'closed';
    this.endTurn();
    const { next } = this;
    this.next = undefined;
    if (next) this.present(next.data);
  }

  /** To be called when the component goes that has made the sheet. */
  leave = () => {
    // The kit would keep a sheet for good that hasn't moved yet.
    if (this.phase === 'presented' || this.phase === 'there') this.endTurn();
    // Others it closes, but now and then one stays open, which nobody could close any more.
    else if (this.phase !== 'closed') setTimeout(this.endTurnUnlessClosed, CLOSED_AFTER_MS);
  };

  private endTurnUnlessClosed = () => {
    if (this.phase !== 'closed') this.endTurn();
  };

  private endTurn() {
    this.turn += 1;
    for (const watcher of this.watchers) watcher(this.turn);
  }

  /** Gives what ends the watching. */
  watchTurn(watcher: (turn: number) => void) {
    this.watchers.add(watcher);
    watcher(this.turn);
    return () => void this.watchers.delete(watcher);
  }

  private isThere = () => this.phase === 'there' || this.phase === 'moving';
}

/** It changes together with what the kit itself changes as a sheet closes, never before. */
export function useTurn(control: ModalControl): number {
  const [turn, setTurn] = useState(control.turn);
  useLayoutEffect(() => control.watchTurn(setTurn), [control]);
  return turn;
}

/** The control of a modal sheet, as its handle, and what the kit must tell it. */
export function useModalControl(
  forwarded: Ref<BottomSheetModalHandle> | undefined,
  { onAnimate, onChange, onDismiss }: Callbacks,
) {
  const [control] = useState(() => new ModalControl());
  useImperativeHandle(forwarded, () => control, [control]);
  useEffect(() => control.leave, [control]);
  const isOnScreen = useContext(NavigationContext) !== undefined;
  useEffect(() => (isOnScreen ? addScreenSheet(control) : undefined), [control, isOnScreen]);
  // The kit may call the handler of a render that was over when the sheet began to close.
  const handleDismiss = useLatestHandler(onDismiss);
  const callbacks: Callbacks = {
    onAnimate: (fromIndex, toIndex, ...positions) => {
      control.onAnimate(toIndex);
      onAnimate?.(fromIndex, toIndex, ...positions);
    },
    onChange: (index, ...rest) => {
      control.onChange(index);
      onChange?.(index, ...rest);
    },
    onDismiss: () => {
      control.onDismiss();
      handleDismiss();
    },
  };
  return { control, callbacks };
}
