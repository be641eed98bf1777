import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getIsInBackground } from '@/core/location/locationState';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { perRun, store } from '@/core/store/holder';
import { getCoreResources } from './coreResources';

/** Several events in a row lead to one load, this long after the last of them. */
const WAIT = 5000;

interface Seen {
  /** Nothing before the first look. */
  isWanted?: boolean;
  /** A load waits. */
  isDue: boolean;
}
/** Outlives the component: another language makes every component anew, often right at the sign-in. */
const seen = perRun<Seen>(() => ({ isDue: false }));

/**
 * Loads the user's data whenever somebody signs in with the internet there, and whenever the internet comes
 * back to somebody signed in. What it finds when it is first shown is no event. A load that still waits is
 * dropped when they leave or the internet does. In the pocket, where a recording lives through many gaps in the line, it
 * waits until somebody looks.
 */
export const Resources = () => {
  const isWanted = [useSelector(getIsLoggedIn), useSelector(getIsInternetReachable)].every(Boolean);
  const isInBackground = useSelector(getIsInBackground);

  useEffect(() => {
    const last = seen();
    last.isDue = isWanted && (last.isDue || last.isWanted === false);
    last.isWanted = isWanted;
    const load = () => {
      last.isDue = false;
      store().dispatch(getCoreResources());
    };
    const timer = last.isDue && !isInBackground ? setTimeout(load, WAIT) : undefined;
    return () => clearTimeout(timer);
  }, [isWanted, isInBackground]);

  return null;
};
