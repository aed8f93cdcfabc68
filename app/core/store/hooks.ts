/*
 * Binds the react-redux hooks to the types of this store.
 */
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { useDispatch, useSelector } from 'react-redux';

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
