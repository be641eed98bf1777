import isEqual from 'fast-deep-equal';
import { Keyboard } from 'react-native';
import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { rememberView } from '@/chart/modes/rememberView';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { dialog } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { postBookmark } from '../bookmarks/changeBookmarks';
import { constructNewPublicPlace, type NewPublicPlace, type TagChoice } from '../contributedPlace';
import { getPublicPlacesNearby } from '../nearby/getPublicPlacesNearby';
import { selectProcessedNearbyPublicPlaces } from '../nearby/nearbyState';
import type { CategoryChoice } from '../publicPlaceFields';
import { callCreatePublicPlace } from '../publicPlaceRequests';
import * as slice from './contributionState';

// The steps by which users add a public place. Each keeps what it has asked for, and opens the next.

export const addPublicPlace = (): AppThunk => (dispatch) => {
  dispatch(slice.setPublicPlaceInitialState());
  navigationUtils.navigate('PublicPlacesContributeNameScreen');
};

export const setPublicPlaceNameAndGoToEditLocation =
  (name: string): AppThunk =>
  (dispatch) => {
    Keyboard.dismiss();
    dispatch(slice.setPublicPlaceName(name));
    navigationUtils.navigate('PublicPlacesContributeLocationScreen', {
      completeNavigateToPublicPlaceSuggestChangeScreen: true,
    });
  };

export const goToEditCategory = (): AppThunk => () =>
  navigationUtils.navigate('PublicPlacesContributeCategoryScreen');

/** Shows what there is already near the new place, if there is anything. */
export const setPublicPlaceCoordinatesAndGoToNextScreen =
  (coordinates: Position): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWaiting = rememberView(getState);
    dispatch(slice.setPublicPlaceCoordinates(coordinates));
    const hasNeighbours = await dispatch(
      getPublicPlacesNearby({ coordinates, source: null, category: '' }, true),
    ).then(
      () => selectProcessedNearbyPublicPlaces(getState()).length > 0,
      (error) => {
        dialog(errorMessageOf(error));
        return false;
      },
    );
    if (!isWaiting()) {
      // The user has gone back meanwhile, and perhaps come here again for another position.
      return;
    }
    if (hasNeighbours) {
      navigationUtils.navigate('PublicPlacesContributeNearbyPlacesScreen');
    } else {
      dispatch(goToEditCategory());
    }
  };

export const setPublicPlaceCategoryAndTagsAndGoToMeta =
  (category: CategoryChoice, tags: TagChoice[]): AppThunk =>
  (dispatch) => {
    dispatch(slice.setPublicPlaceCategory(category, tags));
    navigationUtils.navigate('PublicPlacesContributeMetaScreen');
  };

export const setPublicPlaceMetaAndGoToSummary =
  (introduction: string, phone: string, website: string): AppThunk =>
  (dispatch) => {
    Keyboard.dismiss();
    dispatch(slice.setPublicPlaceIntroduction(introduction, phone, website));
    navigationUtils.navigate('PublicPlacesContributeSummaryScreen');
  };

/** A link may have led past a step. */
const complete = ({
  name,
  category,
  geometry,
  tags = [],
  ...place
}: slice.PlaceInTheMaking): NewPublicPlace => {
  if (!name || !category || !geometry) {
    throw new Error(t('public_place_incomplete'));
  }
  return { ...place, name, category, geometry, tags };
};

/** Sends the new place, and keeps it among the user's own: others see it only after a review. */
const create =
  (isCounted: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    try {
      const { newPlace } = getState().publicPlacesContribute;
      if (!newPlace) {
        throw new Error('Public Place Contribution Error');
      }
      dispatch(slice.createPublicPlaceRequest(newPlace));
      const place = await callCreatePublicPlace(constructNewPublicPlace(complete(newPlace)));
      if (!isSameUser()) {
        return;
      }
      // The place itself stands: the thanks come without a complaint about its bookmark.
      await dispatch(postBookmark(place, () => {}));
      dispatch(slice.createPublicPlaceSuccess(place));
      if (isCounted) {
        dispatch(slice.setPublicPlaceCreationSuccess());
      }
      // The user may have left the form by now, or fill it in for another place. A step back and forth makes a new record.
      if (isEqual(getState().publicPlacesContribute.newPlace, newPlace)) {
        dispatch(slice.setPublicPlaceInitialState());
        if (navigationUtils.getCurrentRoute()?.startsWith('PublicPlacesContribute')) {
          navigationUtils.navigate('PublicPlacesContributeSuccessScreen');
        }
      }
    } catch (error) {
      if (isSameUser()) {
        dispatch(slice.createPublicPlaceFailure(error));
        dialog(errorMessageOf(error));
      }
    }
  };

export const createPublicPlace = () => create(true);

/** For a shorter way, which ends with the introduction. */
export const createPublicPlaceVariantA =
  (introduction: string, phone: string, website: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    Keyboard.dismiss();
    dispatch(slice.setPublicPlaceIntroduction(introduction, phone, website));
    return dispatch(create(false));
  };

export const setPublicPlaceInitStateAndGoBack = (): AppThunk => (dispatch) => {
  dispatch(slice.setPublicPlaceInitialState());
  dispatch(clearSelectionAndResetBottomSheet());
  navigationUtils.navigate('MapWrapperScreen');
};

/** Keeps where a place that is there already lies in truth. */
export const setPublicPlaceSuggestItemAndGoBack =
  (coordinates: Position): AppThunk =>
  (dispatch, getState) => {
    const item = getSelectedItem(getState());
    if (item) {
      dispatch(slice.setPublicPlaceSuggestItem({ ...item, geometry: { type: 'Point', coordinates } }));
    }
    navigationUtils.goBack();
  };
