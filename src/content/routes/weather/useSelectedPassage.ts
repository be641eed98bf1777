import { useSelector } from 'react-redux';
import { useStartOfLook } from '@/features/weather/forecast/useStartOfLook';
import { getSelectedPassage } from '../selectedRoute';

/** How the selected route is to be sailed from now on: a planned departure that is over says nothing of the next. */
export const useSelectedPassage = () => {
  const passage = useSelector(getSelectedPassage);
  const now = useStartOfLook();
  return passage && { ...passage, departureTime: Math.max(passage.departureTime, now) };
};
