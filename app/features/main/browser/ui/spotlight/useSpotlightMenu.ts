import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { browserActions } from '../../state/browserSlice';

export function useSetSpotlightContextMenu(): (isOpen: boolean) => void {
  const dispatch = useAppDispatch();
  return useCallback(isOpen => dispatch(browserActions.showMenuContext(isOpen)), [dispatch]);
}

/** Whether the page menu is open, and a function that opens or closes it. */
export const useSpotlightContextMenu = () =>
  [
    useAppSelector(state => state.browser.menuContextVisible),
    useSetSpotlightContextMenu(),
  ] as const;
