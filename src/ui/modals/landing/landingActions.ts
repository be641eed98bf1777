import { createAction } from '@reduxjs/toolkit';
import type { LandingModalOption } from './landingOptions';

export const LANDING_MODAL_TYPES = {
  SET_OPTION: 'LANDING_MODAL/SET_OPTION',
  SET_CLOSE: 'LANDING_MODAL/SET_CLOSE',
  SET_NOT_SHOW: 'LANDING_MODAL/SET_NOT_SHOW',
} as const;

export const landingModalSetOption = createAction(
  LANDING_MODAL_TYPES.SET_OPTION,
  (option: LandingModalOption) => ({ payload: { option } }),
);
export const landingModalSetClose = createAction(LANDING_MODAL_TYPES.SET_CLOSE);
export const landingModalNotShow = createAction(LANDING_MODAL_TYPES.SET_NOT_SHOW);
