import { useEffect } from 'react';
import { setConnection } from '@/core/deviceState/connectivity';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';

/** Keeps the store's picture of the network up to date. */
export const ConnectivityHandler = () => {
  useEffect(() => {
    const { network, appState } = platform();
    const stopStates = appState.subscribe((isActive) => {
      if (isActive) {
        network.check();
      }
    });
    const stopReports = network.subscribe((report) => store().dispatch(setConnection(report)));
    return () => {
      stopStates();
      stopReports();
    };
  }, []);
  return null;
};
