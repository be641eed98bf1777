import { getItemsWithTitlesFunction } from '@/measures/readable';
import { createLineLists, sortLines } from '../items/lineLists';
import { getTracksSorting } from '../items/sorting/sortingState';
import { getAllDeletedTracks, getAllTracks } from './tracksState';

const lists = createLineLists({
  entity: 'tracks',
  toRows: getItemsWithTitlesFunction('tracks'),
  inUse: getAllTracks,
  inBin: getAllDeletedTracks,
  sorting: getTracksSorting,
});

export const getFilteredTracks = lists.getFiltered;
export const getSortedAndFilteredTracks = lists.getSortedAndFiltered;
export const makeGetTracksPrimaryFilters = lists.makeGetPrimaryFilters;
export { sortLines as sortTracks };
