import { createAction } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import { PLACE_CATEGORY_FALLBACK } from '../../places/placeDefaults';
import type { GpxFeature } from './gpxFeatures';

/** A feature that the user looks through before it is imported. */
interface ReviewedFeature extends GpxFeature {
  id: string | number;
  /** The user doesn't want it. */
  skipItem: boolean;
  /** Absent until it was tried. */
  imported?: boolean;
}
type FeatureChange = Pick<ReviewedFeature, 'id'> & Partial<ReviewedFeature>;

export const DATA_IMPORT_ACTION_TYPES = {
  SET: 'DATA_IMPORT/SET',
  UPDATE: 'DATA_IMPORT/UPDATE',
  TOGGLE_SKIP: 'DATA_IMPORT/TOGGLE_SKIP',
  IMPORT_STARTED: 'DATA_IMPORT/IMPORT_STARTED',
  IMPORT_FINISHED: 'DATA_IMPORT/IMPORT_FINISHED',
} as const;
const types = DATA_IMPORT_ACTION_TYPES;

export const setFeatures = createAction(types.SET, (features: GpxFeature[]) => ({ payload: { features } }));
export const clearFeatures = () => setFeatures([]);
export const updateFeature = createAction(types.UPDATE, (feature: FeatureChange) => ({
  payload: { feature },
}));
export const featureImported = (id: ReviewedFeature['id']) => updateFeature({ id, imported: true });
export const featureFailedToImport = (id: ReviewedFeature['id']) => updateFeature({ id, imported: false });
export const skipFeature = createAction(types.TOGGLE_SKIP, (id: ReviewedFeature['id']) => ({
  payload: { id },
}));
export const importStarted = createAction(types.IMPORT_STARTED);
export const importFinished = createAction(types.IMPORT_FINISHED);

/** Routes, tracks and places, in this order, each line on its own. */
export const sortFeaturesAndSetDefault = (features: readonly GpxFeature[]): ReviewedFeature[] => {
  const ordered = [...features].sort((one, other) =>
    one.properties.origin.localeCompare(other.properties.origin),
  );
  const reviewed: ReviewedFeature[] = [];
  for (const { geometry, properties } of ordered) {
    const id = reviewed.length;
    if (geometry.type === 'MultiLineString') {
      const lines = geometry.coordinates.map(
        (coordinates, index): ReviewedFeature => ({
          id: `${id}-${index}`,
          skipItem: false,
          geometry: { type: 'LineString', coordinates },
          properties,
        }),
      );
      reviewed.push(...lines);
    } else {
      const category = geometry.type === 'Point' ? { categoryId: PLACE_CATEGORY_FALLBACK } : {};
      reviewed.push({ id, skipItem: false, geometry, properties: { ...properties, ...category } });
    }
  }
  return reviewed;
};

interface DataImportState {
  features: ReviewedFeature[];
  importInProgress: boolean;
  error: unknown;
}
const initialState: DataImportState = { features: [], importInProgress: false, error: null };

const changed = (
  features: ReviewedFeature[],
  id: ReviewedFeature['id'],
  change: (feature: ReviewedFeature) => FeatureChange,
) => features.map((feature) => (feature.id === id ? { ...feature, ...change(feature) } : feature));

export const dataImportReducer = createListReducer(initialState, (on) => {
  on(setFeatures, (state, { payload }) => ({
    ...state,
    features: sortFeaturesAndSetDefault(payload.features),
  }));
  on(updateFeature, (state, { payload: { feature } }) => ({
    ...state,
    features: changed(state.features, feature.id, () => feature),
  }));
  on(skipFeature, (state, { payload: { id } }) => ({
    ...state,
    features: changed(state.features, id, ({ skipItem }) => ({ id, skipItem: !skipItem })),
  }));
  on(importStarted, (state) => ({
    ...state,
    features: state.features.map(({ imported: _tried, ...feature }) => feature),
    importInProgress: true,
  }));
  on(importFinished, (state) => ({
    ...state,
    features: state.features.filter(({ imported }) => !imported),
    importInProgress: false,
  }));
});
