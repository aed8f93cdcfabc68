import type { BottomSheetModal, BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { NavigationContext } from '@react-navigation/native';
import { device } from 'app/platform/device';
import {
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { Keyboard } from 'react-native';
import { useLatestHandler } from '../base/hooks';
import { addScreenSheet } from './screenSheets';
import type { BottomSheetModalHandle } from './sheetHandles';

type KitModal = BottomSheetModal<unknown>;
type Callbacks = Pick<BottomSheetModalProps, 'onAnimate' | 'onChange' | 'onDismiss'>;

/** Longer than any sheet takes to close. */
const CLOSED_AFTER_MS = 1000;

type Phase =
  | 'closed'
  /** The sheet library was asked to present the sheet, but hasn't mounted it yet. */
  | 'presented'
  /** Dismissed before the sheet library has mounted it. */
  | 'unwanted'
  /** Mounted, but hasn't moved yet. */
  | 'there'
  /** Opening, or open. */
  | 'moving'
  /** Closing. */
  | 'dismissed';

/**
 * Presents and dismisses a sheet at any time and in any order. The sheet library alone makes three mistakes:
 * - A sheet that is dismissed before it has opened never opens again.
 * - A sheet that is presented while it closes doesn't open.
 * - A sheet that is dismissed before it has moved stays open.
 */
export class ModalControl implements BottomSheetModalHandle {
  /**
   * Read `current` with each call: the sheet library creates a new handle with every change of the sheet, and old
   * handles malfunction.
   */
  readonly kit: { current: KitModal | null } = { current: null };
  private phase: Phase = 'closed';
  private next: { data: unknown } | undefined;
  /**
   * How often the sheet has closed. The sheet library may render a closed sheet again. `SheetLayer` recognises it by
   * its old number, and hides it.
   */
  turn = 0;
  private onClosing: (() => void) | undefined;
  private readonly watchers = new Set<(turn: number) => void>();

  present = (data?: unknown) => {
    // On phones, a press on a button leaves the keyboard open, and the sheet would open behind it.
    if (device.isIOS || device.isAndroid) Keyboard.dismiss();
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
    // Read before `dismiss`: the sheet library may close the sheet at once, which starts the next turn.
    const { turn } = this;
    const hasMoved = this.phase === 'moving';
    this.phase = 'dismissed';
    this.onClosing?.();
    this.kit.current?.dismiss(configs);
    // A second call makes the sheet library remove the sheet at once.
    if (!hasMoved) this.kit.current?.dismiss();
    setTimeout(this.closeUnlessClosed, CLOSED_AFTER_MS, turn);
  };

  /**
   * Tries again until the sheet has closed. The sheet library doesn't report a sheet that it leaves open, and the user
   * couldn't close it any more.
   */
  private closeUnlessClosed = (turn: number) => {
    if (this.phase !== 'dismissed' || this.turn !== turn) return;
    this.kit.current?.dismiss();
    setTimeout(this.closeUnlessClosed, CLOSED_AFTER_MS, turn);
  };

  /** The sheet library's own `close` does nothing if it hasn't measured the sheet yet. */
  close: KitModal['close'] = configs => this.dismiss(configs);

  collapse: KitModal['collapse'] = configs => this.kit.current?.collapse(configs);

  snapToIndex: KitModal['snapToIndex'] = (index, configs) =>
    this.kit.current?.snapToIndex(index, configs);

  /**
   * Call this when the sheet mounts. `dismiss` calls `onClosing` at once, while the sheet is still visible. `onDismiss`
   * follows when it has closed.
   */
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
    // The sheet's first frame came after its dismissal, so it has opened nevertheless.
    if (this.phase === 'dismissed') this.kit.current?.dismiss();
    else this.onMove();
  }

  /** The sheet library may report a move late, when the sheet is already closing or gone. */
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

  /** Call this when the component that owns the sheet unmounts. */
  leave = () => {
    // The sheet library would keep a sheet for good that hasn't moved yet.
    if (this.phase === 'presented' || this.phase === 'there') this.endTurn();
    // The sheet library closes other sheets. But occasionally one stays open, and the user couldn't close it any more.
    else if (this.phase !== 'closed') setTimeout(this.endTurnUnlessClosed, CLOSED_AFTER_MS);
  };

  private endTurnUnlessClosed = () => {
    if (this.phase !== 'closed') this.endTurn();
  };

  private endTurn() {
    this.turn += 1;
    for (const watcher of this.watchers) watcher(this.turn);
  }

  /** Calls `watcher` now and whenever the turn changes. Returns a function that ends this. */
  watchTurn(watcher: (turn: number) => void) {
    this.watchers.add(watcher);
    watcher(this.turn);
    return () => void this.watchers.delete(watcher);
  }

  private isThere = () => this.phase === 'there' || this.phase === 'moving';
}

/**
 * Returns the control's turn. When the sheet closes, the turn changes together with the sheet library's own state,
 * never before.
 */
export function useTurn(control: ModalControl): number {
  const [turn, setTurn] = useState(control.turn);
  useLayoutEffect(() => control.watchTurn(setTurn), [control]);
  return turn;
}

/** The control of a modal sheet, which is also its handle, and the callbacks to pass to the sheet library. */
export function useModalControl(
  forwarded: Ref<BottomSheetModalHandle> | undefined,
  { onAnimate, onChange, onDismiss }: Callbacks,
) {
  const [control] = useState(() => new ModalControl());
  useImperativeHandle(forwarded, () => control, [control]);
  useEffect(() => control.leave, [control]);
  const isOnScreen = useContext(NavigationContext) !== undefined;
  useEffect(() => (isOnScreen ? addScreenSheet(control) : undefined), [control, isOnScreen]);
  // The sheet library may call the handler of a render from before the sheet began to close.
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
