import { useAppDispatch } from '@/core/store/hooks';
import { ROUTE_TYPES } from '../routes/route';
import { TRACK_TYPES } from '../tracks/track';
import { OrvaneSearch } from './OrvaneSearch';
import { selectWeatherResult } from './searchFlows';
import { useTextSearch } from './useTextSearch';

/** They pass through many kinds of weather. */
const LINES = [ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK];

/** Finds the place whose weather is shown. */
const SearchWeatherScreen = () => {
  const dispatch = useAppDispatch();
  return (
    <OrvaneSearch
      {...useTextSearch(LINES)}
      onResultPress={(result) => dispatch(selectWeatherResult(result))}
    />
  );
};
export default SearchWeatherScreen;
