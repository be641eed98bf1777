import { createElement } from 'react';
import { CoordinatesSearchTypeToggle } from '@/chart/coordinateSearch/CoordinatesSearchTypeToggle';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { CenterMapMarker } from '@/chart/view/choosePoint';
import { AddNewPlaceFromTrack } from './editor/AddNewPlaceFromTrack';
import {
  PlacesEditMapOverlayBottomBar,
  PlacesEditMapOverlayBottomSheet,
  PlacesEditMapOverlayHeader,
} from './editor/PlaceEditor';
import {
  PlaceCoordinatesForm,
  PlacesEditLocationMapOverlayBottomBar,
  PlacesEditLocationMapOverlayBottomBarOverflow,
  PlacesEditLocationSBCMapOverlayHeader,
} from './editor/PlaceLocation';
import { SetHomeHarborBottomSheet } from './homeHarbor/SetHomeHarborBottomSheet';
import { SetHomeHarborHeader, SetHomeHarborSheetIcon } from './homeHarbor/SetHomeHarborHeader';

/** The editor of places, and the ways to give a place its position. */
export const placeSheetRows: SheetRows = {
  [ROOT_MODE.PLACES_EDIT]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'edit_place',
    customCloseIcon: createElement(PlacesEditMapOverlayHeader),
    Content: PlacesEditMapOverlayBottomSheet,
    TopComponent: PlacesEditMapOverlayHeader,
    hasHighBar: true,
    BottomBarComponent: PlacesEditMapOverlayBottomBar,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION]: {
    BottomBarComponent: PlacesEditLocationMapOverlayBottomBar,
    BottomBarOverflow: PlacesEditLocationMapOverlayBottomBarOverflow,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK]: {
    BottomBarComponent: AddNewPlaceFromTrack,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.PLACES_EDIT_LOCATION_SBC]: {
    TopComponent: PlacesEditLocationSBCMapOverlayHeader,
    BottomBarComponent: PlaceCoordinatesForm,
    BottomBarOverflow: CoordinatesSearchTypeToggle,
  },
  [ROOT_MODE.SET_HOME_HARBOR]: {
    title: 'set_home_harbor',
    customLeftIcon: createElement(SetHomeHarborSheetIcon),
    Content: SetHomeHarborBottomSheet,
    TopComponent: SetHomeHarborHeader,
    FullScreenOverlayComponent: CenterMapMarker,
  },
};
