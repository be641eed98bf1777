import { createElement } from 'react';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { TrackComparingBackButton } from '../compare/TrackComparing';
import { PlaceScene, TrackPlaceTitle, TracksPlaceButtons, TracksPlaceMenu } from './TrackPlaceSheet';

export const trackPlaceSheetRows: SheetRows = {
  [ROOT_MODE.TRACKS_PLACE]: {
    contentPadding: 0,
    customLeftIcon: createElement(TrackComparingBackButton),
    customTitle: createElement(TrackPlaceTitle),
    customCloseIcon: createElement(TracksPlaceMenu),
    Content: PlaceScene,
    BottomBarComponent: TracksPlaceButtons,
  },
};
