import isEqual from 'fast-deep-equal';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { updateTelvarChartConfiguration } from '@/chart/chartSettings/changeChartSettings';
import {
  deleteDepthShadingOption,
  getDefaultPaletteName,
  getDepthShadingOption,
  PaletteColors,
  saveDepthShadingParams,
  transformDepthShadingParamsToTelvarFormat,
} from '@/chart/depthShading/depthShading';
import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { inUnit } from '@/core/settings/depthPresets';
import { getDepthShadingSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { DepthColorData } from '@/core/settings/userSettings';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { readNumber } from '@/measures/readable';
import { isNumeric } from '@/measures/validators';

/** Whole and never negative, and 0 for an empty field. */
export const typedDepth = (text: string): number => Math.max(0, Math.floor(readNumber(text) || 0));

const newBand = (): DepthColorData => ({ color: PaletteColors.ExtraDarkBlue, range: [0, 0] });

/** The chart as it is without the editor: with the preset in use, or with its own colours. */
const showStoredShading = () => {
  const state = store().getState();
  const colored_bands = transformDepthShadingParamsToTelvarFormat(
    getVerticalUnitsSetting(state),
    getDepthShadingSetting(state),
  );
  store().dispatch(updateTelvarChartConfiguration({ colored_bands }));
};

/** Holds a preset while it is edited. The chart shows every change of its bands at once. */
export const usePresetEditing = () => {
  const dispatch = useAppDispatch();
  const unit = useSelector(getVerticalUnitsSetting);
  const { options } = useSelector(getDepthShadingSetting);
  const { selectedOptionIndex } = useSelector(getMapOverlayParams);

  const presetAt = (position: number) => ({
    position,
    unit,
    stored: options[position],
    bands: options[position]?.depthColorsData ?? [newBand()],
  });
  const [edited, setEdited] = useState(() =>
    presetAt(isNumeric(selectedOptionIndex) ? selectedOptionIndex : options.length),
  );
  if (isNumeric(selectedOptionIndex) && edited.position !== selectedOptionIndex) {
    setEdited(presetAt(selectedOptionIndex));
  } else if (edited.unit !== unit) {
    // Another device has changed it, and all stored presets with it.
    const { stored, bands } = edited;
    const { depthColorsData } = inUnit({ depthColorsData: bands }, unit);
    setEdited({ ...edited, unit, stored: stored && inUnit(stored, unit), bands: depthColorsData });
  }
  const { position, stored, bands } = edited;
  const [name, setName] = useState(() => options[position]?.name || getDefaultPaletteName(position));
  const setBands = (changed: DepthColorData[]) => setEdited({ ...edited, bands: changed });

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the bands change what the chart shows
  useEffect(() => {
    const colored_bands = getDepthShadingOption(unit, { name, depthColorsData: bands });
    dispatch(updateTelvarChartConfiguration({ colored_bands }));
  }, [bands]);

  const isSaved = useRef(false);
  useEffect(
    () => () => {
      if (!isSaved.current) {
        showStoredShading();
      }
    },
    [],
  );

  /** Another device's presets may have come in between: where this one stands now, or at the end. */
  const currentPosition = () => {
    const found = options.findIndex((preset) => isEqual(preset, stored));
    return found < 0 ? options.length : found;
  };
  const close = () => dispatch(clearSelectionAndResetBottomSheet());
  return {
    unit,
    name,
    setName,
    bands,
    changeBand: (index: number, change: Partial<DepthColorData>) =>
      setBands(bands.map((band, at) => (at === index ? { ...band, ...change } : band))),
    addBand: () => setBands([...bands, newBand()]),
    removeLastBand: () => setBands(bands.slice(0, -1)),
    save: () => {
      isSaved.current = true;
      dispatch(saveDepthShadingParams({ name, depthColorsData: bands }, currentPosition()));
    },
    deletePreset: () => {
      dispatch(deleteDepthShadingOption(currentPosition()));
      close();
    },
    close,
  };
};
