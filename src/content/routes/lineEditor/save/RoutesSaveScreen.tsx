import { useNavigation } from '@react-navigation/native';
import { createSelector } from '@reduxjs/toolkit';
import { useEffect, useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { getItemVisibility } from '@/core/items/itemVisibility';
import {
  getAutoRouteAverageCruiseSpeedSetting,
  getSpeedUnit,
  getVerticalUnitsSetting,
} from '@/core/settings/selectors';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { ButtonMode, ButtonSize, GorlinButton, GorlinHeader } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getConvertedSpeed, knotsToMS, roundValue } from '@/measures/units';
import { findStored } from '../../../items/itemLists';
import { validateEditRoute } from '../../../items/validators';
import { getIsAutoRouteModeEnabled } from '../../autoRoute/autoRouteActions';
import type { Route } from '../../route';
import { postRouteAndReturnToMap } from '../../routeOperations';
import { typedSpeedOf } from '../../routeSpeed';
import { getAllRoutes } from '../../routesState';
import { RoutesSaveScreen as ids, OrvaneRoutesSaveRoute } from '../../routeTestIds';
import { getRouteDto, getRouteDtoWithLegs } from '../../savedRoute';
import { getDepartureTimeString } from '../../travelSummary/departureText';
import { type DrawnRoute, departureOf, setRoute } from '../editRouteState';
import { SaveRoute } from './SaveRoute';

/** The route that is being changed, or somebody else's of which a copy is made. */
const getChangedRoute = (state: RootState): Route | undefined =>
  findStored(getAllRoutes(state), state.editRoute.opened ?? {});

/** What nobody has typed is as it is by now: a route is called after its departure, and as fast as the settings say. */
const getDrawnRoute = createSelector(
  [({ editRoute }: RootState) => editRoute, getAutoRouteAverageCruiseSpeedSetting],
  ({ name, speed, ...drawn }, usualSpeed): DrawnRoute => ({
    ...drawn,
    name: name ?? (drawn.departureTime ? getDepartureTimeString(drawn.departureTime, i18n) : ''),
    speed: speed ?? usualSpeed,
  }),
);

const shownSpeed = (state: RootState) => {
  const { speed = 0 } = getDrawnRoute(state);
  return roundValue(getConvertedSpeed(knotsToMS(speed), getSpeedUnit(state)));
};

/** Fills in what is known of a stored route, unless the user has been here before and only went back to its line. */
const beginSaving = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const drawn = state.editRoute;
  const changed = getChangedRoute(state);
  if (changed && !drawn.opened?.geometry) {
    dispatch(
      setRoute({
        ...drawn,
        name: changed.name || drawn.name,
        speed: typedSpeedOf(changed),
        showInMap: getItemVisibility(changed),
        departureTime: drawn.departureTime ?? departureOf(changed),
        opened: changed,
      }),
    );
  }
};

const saveDrawnRoute = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const { name = '', geoJson = {}, showInMap = true, departureTime, opened } = getDrawnRoute(state);
  const changed = getChangedRoute(state);
  // Another device may have renamed or hidden it meanwhile, or know how fast it is sailed.
  const isNameKept = changed && name === opened?.name;
  const isVisibilityKept = changed && opened && showInMap === getItemVisibility(opened);
  const isSpeedKept = state.editRoute.speed === typedSpeedOf(opened);
  const route = getRouteDto(
    (isNameKept && changed.name) || name,
    geoJson,
    isVisibilityKept ? getItemVisibility(changed) : showInMap,
    isSpeedKept ? undefined : getSpeedUnit(state),
    isSpeedKept ? typedSpeedOf(changed ?? opened) : shownSpeed(state),
    departureTime,
    changed,
  );
  dispatch(
    postRouteAndReturnToMap(changed?.legs ? getRouteDtoWithLegs(route, geoJson, changed, i18n) : route),
  );
};

const getIsValid = (state: RootState) => {
  const { name, geoJson, showInMap } = getDrawnRoute(state);
  return validateEditRoute(name, geoJson, showInMap);
};

/** The last step of a route that was drawn as a line, or found by the router. */
const RoutesSaveScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  useEffect(() => {
    dispatch(beginSaving());
  }, [dispatch]);
  const isValid = useSelector(getIsValid);
  const drawn = useSelector(getDrawnRoute);
  const save = () => dispatch(saveDrawnRoute());

  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader
          title={t('save_route')}
          backAction={navigation.goBack}
          extraActions={
            <GorlinButton
              text={t('save')}
              size={ButtonSize.Small}
              mode={ButtonMode.Text}
              disabled={!isValid}
              onPress={() => dispatch(saveDrawnRoute())}
            />
          }
        />
      ),
    });
  }, [navigation, dispatch, isValid]);

  return (
    <SaveRoute
      {...drawn}
      convertedSpeed={useSelector(shownSpeed)}
      speedUnit={useSelector(getSpeedUnit)}
      verticalUnit={useSelector(getVerticalUnitsSetting)}
      autoRouteModeEnabled={useSelector(getIsAutoRouteModeEnabled)}
      isValid={isValid}
      styleURL={useSelector(getTelvarStyleURL)}
      handleChange={(change) => dispatch(setRoute({ ...store().getState().editRoute, ...change }))}
      saveRoute={save}
      onMapPress={navigation.goBack}
      nameInputTestID={OrvaneRoutesSaveRoute.NAME_INPUT}
      speedInputTestID={OrvaneRoutesSaveRoute.SPEED_INPUT}
      showRouteCheckboxTestID={OrvaneRoutesSaveRoute.SHOW_ROUTE_CHECKBOX}
      routeEditLocationBoxTestID={OrvaneRoutesSaveRoute.ROUTE_EDIT_LOCATION_BUTTON}
      saveBottomButtonTestID={ids.SAVE_BOTTOM_BUTTON}
    />
  );
};
export default RoutesSaveScreen;
