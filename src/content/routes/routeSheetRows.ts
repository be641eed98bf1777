import { createElement } from 'react';
import {
  EditLocationSBCBottomBar,
  EditLocationSBCBottomSheet,
  EditLocationSBCBottomSheetCoordinatesLeftIcon,
} from '@/chart/coordinateSearch/routePoint';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { CenterMapMarker } from '@/chart/view/choosePoint';
import { BottomBarOverflow } from '@/features/weather/overlay/BottomBarOverflow';
import {
  RouteHeaderTitle,
  RoutesChooseSelectionOverlayBottomBar,
  RoutesChooseSelectionOverlayContent,
  RoutingHeaderLeftIcon,
} from './editor/pointChoiceSheet/ChoiceSheet';
import { RoutePointForm, RoutesSetToFromMapOverlayBottomBar } from './editor/pointForm/RoutePointForm';
import {
  RoutesEditOverviewMapOverlayHeader,
  RoutesEditorBottomSheetHeaderTitle,
  RoutingHeaderCloseIcon,
} from './editor/sheet/headers';
import { RoutesEditOverviewMapOverlayBottomBar } from './editor/sheet/RouteEditorBar';
import { RoutesEditorMapOverlayBottomSheet } from './editor/sheet/RouteEditorSheet';
import {
  MeasureDistanceBar,
  MeasureDistanceHeader,
  MeasureDistanceTip,
} from './measureDistance/measureDistanceBars';
import { TimelineBottomBar } from './weather/timeline/TimelineBottomBar';

const close = createElement(RoutingHeaderCloseIcon);

/** The making of a route, and measuring. */
export const routeSheetRows: SheetRows = {
  [ROOT_MODE.ROUTE_SET_TO_FROM]: {
    initialSnap: BottomSheetPositionKey.TOP,
    title: 'create_route',
    customCloseIcon: close,
    Content: RoutePointForm,
    hasHighBar: true,
    BottomBarComponent: RoutesSetToFromMapOverlayBottomBar,
  },
  [ROOT_MODE.ROUTE_CHOOSE_SELECTION]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customLeftIcon: createElement(RoutingHeaderLeftIcon),
    customTitle: createElement(RouteHeaderTitle),
    customCloseIcon: close,
    Content: RoutesChooseSelectionOverlayContent,
    hasMapControls: true,
    hasHighBar: true,
    BottomBarComponent: RoutesChooseSelectionOverlayBottomBar,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.ROUTE_EDIT_LOCATION_SBC]: {
    initialSnap: BottomSheetPositionKey.TOP,
    canCover: true,
    contentPadding: 0,
    title: 'routing_choose_selection_select_coordinates',
    customLeftIcon: createElement(EditLocationSBCBottomSheetCoordinatesLeftIcon),
    customCloseIcon: close,
    Content: EditLocationSBCBottomSheet,
    hasHighBar: true,
    BottomBarComponent: EditLocationSBCBottomBar,
    FullScreenOverlayComponent: CenterMapMarker,
  },
  [ROOT_MODE.ROUTE_EDITOR]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: 0,
    customTitle: createElement(RoutesEditorBottomSheetHeaderTitle),
    customCloseIcon: close,
    Content: RoutesEditorMapOverlayBottomSheet,
    hasHighBar: true,
    BottomBarComponent: RoutesEditOverviewMapOverlayBottomBar,
  },
  [ROOT_MODE.ROUTE_SET_TO_FROM_WEATHER_OVERLAY]: {
    TopComponent: RoutesEditOverviewMapOverlayHeader,
    BottomBarComponent: TimelineBottomBar,
    BottomBarOverflow,
  },
  [ROOT_MODE.MEASURE_DISTANCE]: {
    TopComponent: MeasureDistanceHeader,
    BottomBarComponent: MeasureDistanceBar,
    BottomBarOverflow: MeasureDistanceTip,
    FullScreenOverlayComponent: CenterMapMarker,
  },
};
