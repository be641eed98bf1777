import type { Reducer, UnknownAction } from '@reduxjs/toolkit';
import { localGuid } from '@/core/ids';
import type { RootState } from '@/core/store/types';
import type { ToastRecord, ToastType } from './toastTypes';

export const TOAST_TYPES = { SHOW_TOAST: 'SNACKBAR/SHOW_TOAST', HIDE_TOAST: 'SNACKBAR/HIDE_TOAST' } as const;

type Toast = Omit<ToastRecord, 'id'> & { id?: string | null };

export const showToast = (toast: Toast, id: string = localGuid()) => ({
  type: TOAST_TYPES.SHOW_TOAST,
  payload: { ...toast, id: toast.id ?? id } satisfies ToastRecord,
});

/** Removes the toast with this id, or without one every toast of the kind. */
export const hideToast = (type: ToastType, id?: string) => ({
  type: TOAST_TYPES.HIDE_TOAST,
  payload: { type, id },
});

type ToastAction = ReturnType<typeof showToast> | ReturnType<typeof hideToast>;
const isToastAction = (action: UnknownAction | ToastAction): action is ToastAction =>
  action.type === TOAST_TYPES.SHOW_TOAST || action.type === TOAST_TYPES.HIDE_TOAST;

interface ToastState {
  /** In the order in which they were shown. */
  toasts: ToastRecord[];
}

const initialState: ToastState = { toasts: [] };

export const toastReducer: Reducer<ToastState> = (state = initialState, action: UnknownAction) => {
  if (!isToastAction(action)) {
    return state;
  }
  if (action.type === TOAST_TYPES.SHOW_TOAST) {
    return { toasts: [...state.toasts, action.payload] };
  }
  const { type, id } = action.payload;
  return { toasts: state.toasts.filter((toast) => (id ? toast.id !== id : toast.type !== type)) };
};

export const getToasts = (state: RootState) => state.toast.toasts;
