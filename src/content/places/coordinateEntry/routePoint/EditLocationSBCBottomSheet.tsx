/*
 * Lets the user type a latitude and a longitude, and keeps the boxes and the chart together
 * through the store. Typed values go out as actions and come back through the selectors as the
 * values of the boxes, while a new centre of the chart is written by the same two actions. The
 * validity of each box is stored separately, where the finish button reads it.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import {
  changeCoordinatesInputType,
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
  setLatitudeValidation,
  setLongitudeValidation,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { SheetMoves } from '@/map/sheet/sheetRow';
import { COORDINATES_VARIANT, DECIMAL_FIXED_POINT, roundDegrees } from '@/measures/coordinates';
import {
  setLatitudeInputStateAndActivateSBC,
  setLongitudeInputStateAndActivateSBC,
} from '../../editor/location/locationModes';
import { CoordinatesSearchInput } from '../masked/CoordinatesSearchInput';
import { CoordinatesSearchType } from './CoordinatesSearchType';

/** The whole screen: the keyboard leaves no room for the chart. */
const COVER = 3;

/** Types the position of a route's point. The chart goes there, and the boxes follow the chart. */
export const EditLocationSBCBottomSheet = ({
  moveBottomSheetToIndex,
}: Pick<SheetMoves, 'moveBottomSheetToIndex'>) => {
  const dispatch = useAppDispatch();
  const ownFormat = useSelector(getCoordinatesUnitSetting);
  const chosenFormat = useSelector(getSbCSelectedType);
  const { latitude, longitude } = useSelector(getSearchedCoordinatesLatAndLong);
  const center = useSelector(getRawMapCameraCenter);
  // A format chosen here wins over the one from the settings, which serves as long as nothing has
  // been chosen.
  const format = chosenFormat ?? ownFormat;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the format of the moment in which the sheet opens
  useEffect(() => {
    // Puts the format in use into the store, so that other readers of the chosen type find one
    // before any button is pressed.
    dispatch(changeCoordinatesInputType(format));
  }, [dispatch]);
  // Runs on opening and again with each new centre, so the boxes start with the middle of the
  // chart rather than empty.
  useEffect(() => {
    // The centre has the longitude first and the latitude second; swapped, each box would show the
    // other's value.
    const [eastward, northward] = center;
    dispatch(setLongitudeInputStateAndActivateSBC(roundDegrees(eastward), DECIMAL_FIXED_POINT));
    dispatch(setLatitudeInputStateAndActivateSBC(roundDegrees(northward), DECIMAL_FIXED_POINT));
  }, [dispatch, center]);

  // Both validity callbacks stay the same function from render to render, unlike the inline ones
  // below, so a box can depend on them in an effect without running it each time.
  const setLatitudeValid = useCallback(
    (isValid: boolean) => dispatch(setLatitudeValidation(isValid)),
    [dispatch],
  );
  const setLongitudeValid = useCallback(
    (isValid: boolean) => dispatch(setLongitudeValidation(isValid)),
    [dispatch],
  );
  const cover = () => moveBottomSheetToIndex(COVER);
  return (
    <View style={styles.form}>
      <CoordinatesSearchType
        defaultType={ownFormat}
        onSelect={(type) => dispatch(changeCoordinatesInputType(type))}
      />
      <CoordinatesSearchInput
        format={format}
        variant={COORDINATES_VARIANT.LATITUDE}
        value={latitude}
        setCoordinates={(...typed) => dispatch(setLatitudeInputStateAndActivateSBC(...typed))}
        validationChanged={setLatitudeValid}
        onFocus={cover}
      />
      <CoordinatesSearchInput
        format={format}
        variant={COORDINATES_VARIANT.LONGITUDE}
        value={longitude}
        setCoordinates={(...typed) => dispatch(setLongitudeInputStateAndActivateSBC(...typed))}
        validationChanged={setLongitudeValid}
        onFocus={cover}
      />
    </View>
  );
};

const styles = StyleSheet.create({ form: { gap: 12, paddingHorizontal: 16, paddingBottom: 24 } });
