import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';

const isResult = (value: unknown): value is PublicPlaceFeature =>
  isRecord(value) && isRecord(value.properties) && isRecord(value.geometry);

/** What the last search by category has found. Nothing searches by category yet. */
export const getCategorySearchResults = createSelector(
  (state: RootState) => state.categorySearch.results,
  (results) => (Array.isArray(results) ? results.filter(isResult) : []),
);
