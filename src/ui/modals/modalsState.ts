import type { Reducer, UnknownAction } from '@reduxjs/toolkit';
import { getbottomsheetModalViewed } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import type { ParamsOf } from './modalParams';
import type { ModalType } from './modalTypes';

export const MODALS_TYPES = {
  SHOW_MODAL: 'MODALS/SHOW_MODAL',
  HIDE_MODAL: 'MODALS/HIDE_MODAL',
  HOME_HARBOR_DISMISS: 'MODALS/HOME_HARBOR_DISMISS',
} as const;

interface Opening<Type extends ModalType> {
  type: Type;
  /** Names what opened the modal. */
  refferer?: string;
  params?: ParamsOf<Type>;
}
type AnyOpening = { [Type in ModalType]: Opening<Type> }[ModalType];
type Open = AnyOpening | { type: null; refferer: null; params: Record<string, never> };

/** It holds functions and drawn content, so it can neither be stored nor sent. */
export type ModalsState = Open & { homeHarborModalDismissed: boolean };

/** Opens a modal over every screen. One that is open gives way, and none of its functions is called. */
export const showModal = <Type extends ModalType>(
  type: Type,
  refferer?: string,
  params?: ParamsOf<Type>,
): { type: typeof MODALS_TYPES.SHOW_MODAL; payload: Opening<Type> } => ({
  type: MODALS_TYPES.SHOW_MODAL,
  payload: { type, refferer, params },
});
export const hideModal = () => ({ type: MODALS_TYPES.HIDE_MODAL });
export const dismissHomeHarborModal = () => ({ type: MODALS_TYPES.HOME_HARBOR_DISMISS });

export const isShowModal = (action: {
  type: string;
}): action is { type: typeof MODALS_TYPES.SHOW_MODAL; payload: AnyOpening } =>
  action.type === MODALS_TYPES.SHOW_MODAL;

const initialState: ModalsState = { type: null, refferer: null, params: {}, homeHarborModalDismissed: false };

// A plain function: a draft would freeze what the callers' content consists of.
export const modalsReducer: Reducer<ModalsState> = (state = initialState, action: UnknownAction) => {
  const { homeHarborModalDismissed } = state;
  if (isShowModal(action)) {
    return { ...action.payload, homeHarborModalDismissed };
  }
  if (action.type === MODALS_TYPES.HIDE_MODAL) {
    return { ...initialState, homeHarborModalDismissed };
  }
  return action.type === MODALS_TYPES.HOME_HARBOR_DISMISS
    ? { ...state, homeHarborModalDismissed: true }
    : state;
};

export const getModalType = (state: RootState) => state.modals.type;
export const getModalRefferer = (state: RootState) => state.modals.refferer;
export const getModalParams = (state: RootState) => state.modals.params;
export const getHomeHarborModalDismissed = (state: RootState) => state.modals.homeHarborModalDismissed;
/** Nothing opens the landing menu by itself. */
export const haveToShowLandingModal = (_state: RootState) => false;
export const wasViewedBottomsheetModal = getbottomsheetModalViewed;
