/*
 * Keeps the last manifest with the time of its fetching, and tells when it is due again. Request,
 * success and failure pass through one reducer, and the selectors read the manifest whether or not
 * a newer one is loading. The date decides about expiry, so losing it at a request makes the list
 * count as expired until a success brings a new one.
 */
import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { perRun } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { ageOf } from '@/measures/time';
import { isPellarTrollingMotor, type ProductsUpdateManifest } from './manifest';

/** Which software there is. Also those need it who are at sea, so the last list stays until the next one has come. */
interface ProductsUpdateState {
  productsUpdateManifest?: ProductsUpdateManifest;
  /** When it was fetched. Nothing while a newer one is on its way, or didn't come. */
  lastUpdatedDate?: Date | string;
  error?: unknown;
  loading: boolean;
}
const initialState: ProductsUpdateState = { loading: false };

export const getProductsUpdate = createAction('PRODUCTS_UPDATE/GET_PRODUCTS_UPDATE_REQUEST');
/**
 * The time is taken while the action is made, which keeps the reducer free of side effects.
 */
export const getProductsUpdateSuccess = createAction(
  'PRODUCTS_UPDATE/GET_PRODUCTS_UPDATE_SUCCESS',
  (productsUpdateManifest: ProductsUpdateManifest) => ({
    payload: { productsUpdateManifest, lastUpdatedDate: new Date() },
  }),
);
export const getProductsUpdateFailure = createAction(
  'PRODUCTS_UPDATE/GET_PRODUCTS_UPDATE_FAILURE',
  (error: unknown) => ({ payload: { error } }),
);

export const productsUpdateReducer = createReducer(initialState, (builder) => {
  // A request builds the state anew from the manifest alone, which drops the date and the earlier
  // error. A failure then adds its error and leaves the manifest in place, still without a date.
  builder
    .addCase(getProductsUpdate, ({ productsUpdateManifest }) => ({ productsUpdateManifest, loading: true }))
    .addCase(getProductsUpdateSuccess, (_state, { payload }) => ({ ...payload, loading: false }))
    .addCase(getProductsUpdateFailure, (state, { payload }) => ({ ...state, ...payload, loading: false }));
});

export const getProductsUpdateManifest = (state: RootState) => state.productsUpdate.productsUpdateManifest;
const getProductsUpdateManifestUpdateDate = (state: RootState) => state.productsUpdate.lastUpdatedDate;
export const getProductsUpdateError = (state: RootState) => state.productsUpdate.error;
export const getMFDProductsUpdates = (state: RootState) => getProductsUpdateManifest(state)?.MFDs;
const getTrollingMotorProductsUpdates = (state: RootState) => getProductsUpdateManifest(state)?.N2K;
export const getPellarTrollingProductsUpdate = createSelector(getTrollingMotorProductsUpdates, (updates) =>
  updates?.find(isPellarTrollingMotor),
);
export const getTrollingProductsUpdateVersion = (state: RootState) =>
  getPellarTrollingProductsUpdate(state)?.SWVersion;

/**
 * 1440 minutes are one day.
 */
const checkInterval = perRun(() => ({ minutes: 1440 }));
export const GET_UPDATE_CHECK_INTERVAL_IN_MINUTES = () => checkInterval().minutes;
export const SET_UPDATE_CHECK_INTERVAL_IN_MINUTES = (minutes: number) => {
  checkInterval().minutes = minutes;
};

const MINUTE = 60_000;
/** The makers are to be asked again. */
export const getIfProductIsExpired = (state: RootState) => {
  // No manifest or no date means expired, also while a request is under way, as loading isn't
  // looked at. With 1440 minutes the limit is 86,400,000 milliseconds, and a list of exactly that
  // age is expired.
  const fetched = getProductsUpdateManifestUpdateDate(state);
  return !(
    getProductsUpdateManifest(state) &&
    fetched &&
    ageOf(fetched) < GET_UPDATE_CHECK_INTERVAL_IN_MINUTES() * MINUTE
  );
};
