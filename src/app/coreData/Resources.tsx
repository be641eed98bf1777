import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { getIsLoggedIn } from '@/account/accountSelectors';
import { getIsInternetReachable } from '../deviceState/connectivity';
import { perRun, store } from '../store/holder';
import { getCoreResources } from './coreResources';

/** Several events in a row lead to one load, this long after the last of them. */
const WAIT = 5000;

/** A load that waits. Another language makes every component anew, this one too, and must not drop it. */
const waiting = perRun(() => ({ isLoad: false }));

/**
 * Loads the user's data whenever somebody signs in with the internet there, and whenever the internet comes
 * back to somebody signed in. What it finds when it is first shown is no event. A load that still waits is
 * dropped when they leave or the internet does.
 */
export const Resources = () => {
  const isWanted = [useSelector(getIsLoggedIn), useSelector(getIsInternetReachable)].every(Boolean);
  const wasWanted = useRef<boolean>(undefined);

  useEffect(() => {
    const isDue = isWanted && (wasWanted.current === false || waiting().isLoad);
    wasWanted.current = isWanted;
    waiting().isLoad = isDue;
    const load = () => {
      waiting().isLoad = false;
      store().dispatch(getCoreResources());
    };
    const timer = isDue ? setTimeout(load, WAIT) : undefined;
    return () => clearTimeout(timer);
  }, [isWanted]);

  return null;
};
