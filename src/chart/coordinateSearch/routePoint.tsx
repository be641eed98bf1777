/*
 * Edits a point of a route by typed coordinates, with a sheet of format buttons and two inputs, a
 * bar that confirms and an icon that goes back. These parts pass nothing to each other directly;
 * the sheet and the bar meet in the Redux state of the coordinate search. Typing stores a value
 * there, and whenever the camera center changes, an effect writes the center into the same fields.
 * Confirming and going back are actions without a payload, so no position travels with them.
 */
import { createAction } from '@reduxjs/toolkit';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import {
  COORDINATES_MODE,
  COORDINATES_VARIANT,
  type CoordinatesMode,
  DECIMAL_FIXED_POINT,
  roundDegrees,
} from '@/measures/coordinates';
import { longitudeNear } from '@/measures/geodesy';
import { getRawMapCameraCenter } from '../camera/mapSelectors';
import { CoordinatesSearchInput } from './CoordinatesSearchInput';
import {
  changeCoordinatesInputType,
  getIsCoordinatesValid,
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
  setLatitudeInputStateAndActivateSBC,
  setLatitudeValidation,
  setLongitudeInputStateAndActivateSBC,
  setLongitudeValidation,
} from './searchByCoordinatesState';

/** The editor of routes takes the typed position, or goes back to the other ways of choosing a point. */
export const selectSBC = createAction('ROUTE_EDIT_LOCATION_SBC/SELECT_SBC');
export const onBack = createAction('ROUTE_EDIT_LOCATION_SBC/ON_BACK');

/** The titles are the same in every language. */
const COORDINATES_SEARCH_TYPES = [
  { title: 'Decimals', id: COORDINATES_MODE.DECIMAL },
  { title: 'DMS', id: COORDINATES_MODE.DMS },
  { title: 'DDM', id: COORDINATES_MODE.DDM },
];

interface TypeProps {
  /**
   * Read for the first render only, as the initial value of the local state.
   */
  defaultType: CoordinatesMode;
  onSelect: (type: CoordinatesMode) => void;
}

const CoordinatesSearchType = ({ defaultType, onSelect }: TypeProps) => {
  // The highlighted button is local state, apart from the format in the store. Only a press moves
  // it.
  const [active, setActive] = useState(defaultType);
  return (
    <View style={styles.row}>
      {COORDINATES_SEARCH_TYPES.map(({ title, id }) => (
        <GorlinButton
          key={id}
          text={title}
          mode={ButtonMode.Outline}
          size={ButtonSize.Small}
          shape={ButtonTextShape.Lozenge}
          isActive={id === active}
          onPress={() => {
            // The id goes to the local highlight and to the parent. Pressing the active button
            // again still calls onSelect.
            setActive(id);
            onSelect(id);
          }}
        />
      ))}
    </View>
  );
};

/** What was typed may have more decimals than the middle of the chart, which has gone there. */
const follow = (shown: number, typed = Number.NaN) =>
  Math.abs(typed - shown) < 10 ** -DECIMAL_FIXED_POINT ? typed : roundDegrees(shown);

/** The whole screen: the keyboard leaves no room for the chart. */
const COVER = 3;

/** Types the position of a route's point. The chart goes there, and the boxes follow the chart. */
export const EditLocationSBCBottomSheet = ({
  moveBottomSheetToIndex,
}: {
  /**
   * Takes the index of a sheet position. It is called with COVER when either input gets the focus.
   */
  moveBottomSheetToIndex: (index: number) => void;
}) => {
  const dispatch = useAppDispatch();
  const ownFormat = useSelector(getCoordinatesUnitSetting);
  const chosenFormat = useSelector(getSbCSelectedType);
  const { latitude, longitude } = useSelector(getSearchedCoordinatesLatAndLong);
  const center = useSelector(getRawMapCameraCenter);
  // A format chosen for this search wins over the user's setting, which counts only while nothing
  // is chosen.
  const format = chosenFormat ?? ownFormat;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the format of the moment in which the sheet opens
  useEffect(() => {
    // This stores the format even if nobody presses a button, and the reducer switches the search
    // on with the same action. From then on a change of the user's setting no longer alters the
    // format here.
    dispatch(changeCoordinatesInputType(format));
  }, [dispatch]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is typed moves the chart, and only the chart moves the boxes
  useEffect(() => {
    // The center is longitude first. This also runs when the sheet opens, so the boxes start with
    // the position of the chart. If the typed values were dependencies, each keystroke would run
    // it with a center that hasn't moved yet, and the old position would overwrite the typing.
    const [eastward, northward] = center;
    dispatch(
      setLongitudeInputStateAndActivateSBC(
        follow(longitudeNear(eastward, 0), longitude),
        DECIMAL_FIXED_POINT,
      ),
    );
    // A stored latitude closer to the center than 10 ** -DECIMAL_FIXED_POINT is kept as typed.
    // Otherwise, or when none is stored, the rounded center replaces it: a missing value becomes
    // NaN, and no comparison with NaN is true. The accuracy is replaced as well, so the number of
    // typed digits no longer counts once the chart has moved.
    dispatch(setLatitudeInputStateAndActivateSBC(follow(northward, latitude), DECIMAL_FIXED_POINT));
  }, [dispatch, center]);

  // useCallback keeps the function the same between renders, so an effect that depends on it
  // doesn't run again each time the sheet renders.
  const setLatitudeValid = useCallback(
    (isValid: boolean) => dispatch(setLatitudeValidation(isValid)),
    [dispatch],
  );
  const setLongitudeValid = useCallback(
    (isValid: boolean) => dispatch(setLongitudeValidation(isValid)),
    [dispatch],
  );
  // Both inputs use it, since either one brings up the keyboard.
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

/**
 * Confirms the position once both axes are valid. It looks at the validity flags alone and not at
 * the values, so it relies on the inputs to report an emptied or half-typed box.
 */
export const EditLocationSBCBottomBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  // Both flags start as true in the store, so the button is enabled until an input reports
  // otherwise.
  const { latitude, longitude } = useSelector(getIsCoordinatesValid);
  return (
    <View style={[styles.bar, { backgroundColor: surface }]}>
      <GorlinButton
        text={t('finish')}
        shape={ButtonTextShape.Lozenge}
        disabled={!latitude || !longitude}
        onPress={() => dispatch(selectSBC())}
      />
    </View>
  );
};

/**
 * Goes back without confirming. It dispatches onBack and nothing else, so what was typed stays in
 * the search state unless a handler of that action clears it.
 */
export const EditLocationSBCBottomSheetCoordinatesLeftIcon = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      onPress={() => dispatch(onBack())}
    />
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  form: { gap: 12, paddingHorizontal: 16, paddingBottom: 24 },
  bar: { paddingHorizontal: 16, paddingVertical: 12 },
});
