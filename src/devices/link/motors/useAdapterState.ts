import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useReturn } from '@/core/deviceState/useReturn';
import { perRun } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { subscribeAdapterState, unSubscribeAdapterState } from './adapterState';
import { getAdapterState } from './trollingMotorSelectors';

/** The screens that follow the phone's Bluetooth. They share one subscription: the last one ends it. */
const followers = perRun(() => ({ count: 0 }));

/** How the phone's Bluetooth is, for as long as a screen wants to know. */
export const useAdapterState = () => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    followers().count += 1;
    dispatch(subscribeAdapterState());
    return () => {
      followers().count -= 1;
      if (followers().count === 0) dispatch(unSubscribeAdapterState());
    };
  }, [dispatch]);
  // The user may have been in the settings.
  useReturn(() => dispatch(subscribeAdapterState()));
  return useSelector(getAdapterState);
};
