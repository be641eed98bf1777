import { render } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { Run } from '@/app/testing/run';
import { getConnectivity } from '@/core/deviceState/connectivity';
import { ConnectivityHandler } from './ConnectivityHandler';

let run: Run;
afterEach(() => run.end());

test('the store follows the network, and looks again when the user comes back', async () => {
  run = await Run.start();
  const { unmount } = render(<ConnectivityHandler />);
  expect(getConnectivity(run.state)).toMatchObject({ type: 'none', isInternetReachable: false });
  run.phone.setOnline(true);
  expect(getConnectivity(run.state).isInternetReachable).toBe(true);

  // A boat's own network: connected, with nothing behind it. Nobody reports it.
  run.phone.scripted.network = { ...run.phone.scripted.network, isInternetReachable: false };
  run.phone.heard.appState.tell(true);
  expect(getConnectivity(run.state)).toMatchObject({ isConnected: true, isInternetReachable: false });

  unmount();
  run.phone.setOnline(true);
  expect(getConnectivity(run.state).isInternetReachable).toBe(false);
});
