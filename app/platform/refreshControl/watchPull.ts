/** How far a finger must pull, and a mouse wheel must turn, to refresh. In px. */
const PULL = 144;
const TURN = 200;
/** After this pause, a turn of the wheel starts a new pull. */
const WHEEL_REST_MS = 200;
const MOST = 1.2;

interface Watcher {
  canPull: () => boolean;
  /** Called with how far the list is pulled, as a share of the necessary distance. From 1 on, letting go refreshes. */
  onPull: (share: number) => void;
  onRelease: (share: number) => void;
}

/** Watches a finger or a mouse wheel that pulls a list down from its very top. Returns a function that stops this. */
export function watchPull(list: HTMLElement, { canPull, onPull, onRelease }: Watcher): () => void {
  // Otherwise a phone's browser would reload the whole page.
  list.style.overscrollBehaviorY = 'contain';
  const isReady = () => list.scrollTop <= 0 && canPull();
  let share = 0;
  const pull = (next: number) => {
    share = Math.min(next, MOST);
    onPull(share);
  };
  const release = () => {
    if (share > 0) onRelease(isReady() ? share : 0);
    share = 0;
  };

  let pointerId: number | undefined;
  const pointerDown = (event: PointerEvent) => {
    pointerId = event.pointerId;
  };
  /** Cancels the press on the control under the finger. Browsers do so by themselves only when they scroll. */
  const endPress = ({ target }: Touch) =>
    target.dispatchEvent(new PointerEvent('pointercancel', { pointerId, bubbles: true }));

  let start: Touch | undefined;
  const touchStart = ({ touches }: TouchEvent) => {
    start = touches.length === 1 && isReady() ? touches[0] : undefined;
  };
  const touchMove = (event: TouchEvent) => {
    const [touch] = event.touches;
    if (!start || !touch) return;
    const down = touch.clientY - start.clientY;
    const isScroll = down <= 0 || Math.abs(touch.clientX - start.clientX) > down;
    if (share === 0 && isScroll) {
      start = undefined;
      return;
    }
    if (event.cancelable) event.preventDefault();
    if (share === 0) endPress(start);
    pull(Math.max(down, 0) / PULL);
  };
  const touchEnd = () => {
    release();
    start = undefined;
  };

  let turned = 0;
  let beganAtTop = false;
  let rest: ReturnType<typeof setTimeout> | undefined;
  const wheel = ({ deltaY }: WheelEvent) => {
    if (rest === undefined) beganAtTop = isReady();
    clearTimeout(rest);
    rest = setTimeout(() => {
      rest = undefined;
      turned = 0;
      release();
    }, WHEEL_REST_MS);
    if (!beganAtTop) return;
    turned = Math.max(turned - deltaY, 0);
    pull(Math.min(turned / TURN, 1));
  };

  list.addEventListener('pointerdown', pointerDown);
  list.addEventListener('touchstart', touchStart, { passive: true });
  list.addEventListener('touchmove', touchMove, { passive: false });
  list.addEventListener('touchend', touchEnd);
  list.addEventListener('touchcancel', touchEnd);
  list.addEventListener('wheel', wheel, { passive: true });
  return () => {
    clearTimeout(rest);
    list.removeEventListener('pointerdown', pointerDown);
    list.removeEventListener('touchstart', touchStart);
    list.removeEventListener('touchmove', touchMove);
    list.removeEventListener('touchend', touchEnd);
    list.removeEventListener('touchcancel', touchEnd);
    list.removeEventListener('wheel', wheel);
  };
}
