import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { getIsLoggedIn } from '@/account/accountSelectors';
import { getIsInternetReachable } from '../deviceState/connectivity';
import { store } from '../store/holder';
import { getCoreResources } from './coreResources';

/** Several events in a row lead to one load, this long after the last of them. */
const WAIT = 5000;

/**
 * Loads the user's data whenever somebody signs in with the internet there, and whenever the internet comes
 * back to somebody signed in. What it finds when it is first shown is no event.
 */
export const Resources = () => {
  const isWanted = [useSelector(getIsLoggedIn), useSelector(getIsInternetReachable)].every(Boolean);
  const wasWanted = useRef<boolean>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    if (isWanted && wasWanted.current === false) {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => store().dispatch(getCoreResources()), WAIT);
    }
    wasWanted.current = isWanted;
  }, [isWanted]);
  useEffect(() => () => clearTimeout(timer.current), []);

  return null;
};
