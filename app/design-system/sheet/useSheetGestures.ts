import { useBottomSheetInternal, useGestureEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { useMemo } from 'react';

type Handlers = ReturnType<typeof useGestureEventsHandlersDefault>;

/**
 * The sheet library's own gestures, except that a dismissed sheet ignores the finger. Otherwise a finger could stop the
 * closing sheet, and the library would never close it after that.
 */
export function useSheetGestures(): Handlers {
  const { animatedAnimationState: animation } = useBottomSheetInternal();
  const { handleOnStart, handleOnChange, handleOnEnd, handleOnFinalize } =
    useGestureEventsHandlersDefault();
  return useMemo(() => {
    const unlessDismissed =
      (handle: Handlers['handleOnStart']): Handlers['handleOnStart'] =>
      (source, event) => {
        'worklet';
        if (!animation.get().isForcedClosing) handle(source, event);
      };
    return {
      handleOnStart: unlessDismissed(handleOnStart),
      handleOnChange: unlessDismissed(handleOnChange),
      handleOnEnd: unlessDismissed(handleOnEnd),
      handleOnFinalize,
    };
  }, [animation, handleOnStart, handleOnChange, handleOnEnd, handleOnFinalize]);
}
