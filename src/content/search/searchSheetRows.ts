import { createElement } from 'react';
import { CoordinatesSearchTypeToggle } from '@/chart/coordinateSearch/CoordinatesSearchTypeToggle';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { CoordinatesSearchTopControls } from './CoordinatesSearchTopControls';
import { CARD_MARGIN } from './cards/PlaceCard';
import { CategorySearchControlTop, CategorySearchHeaderContainer } from './category/CategorySearchControls';
import { HeaderBackButton, OrvaneCategorySearchBottomSheetList } from './category/CategorySearchSheet';
import { SearchCoordinatesForm } from './SearchCoordinatesForm';

export const searchSheetRows: SheetRows = {
  [ROOT_MODE.CATEGORY_SEARCH]: {
    initialSnap: BottomSheetPositionKey.TOP,
    contentPadding: CARD_MARGIN,
    title: 'explore_nearby',
    customLeftIcon: createElement(HeaderBackButton),
    Content: OrvaneCategorySearchBottomSheetList,
    TopComponent: CategorySearchHeaderContainer,
    SideComponent: CategorySearchControlTop,
  },
  [ROOT_MODE.COORDINATES_SEARCH]: {
    TopComponent: CoordinatesSearchTopControls,
    BottomBarComponent: SearchCoordinatesForm,
    BottomBarOverflow: CoordinatesSearchTypeToggle,
  },
};
