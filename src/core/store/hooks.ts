import { useDispatch } from 'react-redux';
import type { AppDispatch } from './types';

/** Dispatches on the store from a screen, function actions included. */
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
