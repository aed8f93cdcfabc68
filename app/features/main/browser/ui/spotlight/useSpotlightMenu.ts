import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { browserActions } from '../../state/browserSlice';

export function useSetSpotlightContextMenu(): (isOpen: boolean) => void {
  const dispatch = useAppDispatch();
  return useCallback(isOpen => dispatch(browserActions.showMenuContext(isOpen)), [dispatch]);
}

/** Whether the menu of the page in front is open, and what opens and closes it. */
export const useSpotlightContextMenu = () =>
  [
    useAppSelector(state => state.browser.menuContextVisible),
    useSetSpotlightContextMenu(),
  ] as const;
