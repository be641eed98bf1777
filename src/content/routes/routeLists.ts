import { getItemsWithTitlesFunction } from '@/measures/readable';
import { createLineLists, sortLines } from '../items/lineLists';
import { getRoutesSorting } from '../items/sorting/sortingState';
import { getAllDeletedRoutes, getAllRoutes } from './routesState';

const lists = createLineLists({
  entity: 'routes',
  toRows: getItemsWithTitlesFunction('routes'),
  inUse: getAllRoutes,
  inBin: getAllDeletedRoutes,
  sorting: getRoutesSorting,
  hideSummaryString: true,
});

export const getSortedAndFilteredRoutes = lists.getSortedAndFiltered;
export const makeGetRoutesPrimaryFilters = lists.makeGetPrimaryFilters;
export { sortLines as sortRoutes };
