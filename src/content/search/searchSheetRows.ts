import { CoordinatesSearchTypeToggle } from '@/chart/coordinateSearch/CoordinatesSearchTypeToggle';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { CoordinatesSearchTopControls } from './CoordinatesSearchTopControls';
import { SearchCoordinatesForm } from './SearchCoordinatesForm';

export const searchSheetRows: SheetRows = {
  [ROOT_MODE.COORDINATES_SEARCH]: {
    TopComponent: CoordinatesSearchTopControls,
    BottomBarComponent: SearchCoordinatesForm,
    BottomBarOverflow: CoordinatesSearchTypeToggle,
  },
};
