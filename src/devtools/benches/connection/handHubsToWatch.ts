import { dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { devLog } from '@/core/liveLog/developmentLog';
import { getDataFromAddresses, translateServiceToRovaneAddress } from '@/devices/watch/hubs';
import { SardelService } from '@/devices/watch/SardelService';
import { ZeroConfService } from '@/devices/watch/ZeroConfService';
import { createTurns } from '@/platform/inTurn';
import type { NearbyService } from '@/platform/nearbyServices/nearbyServices';

interface Listener {
  onStatus: (status: number) => void;
  onServices: (services: readonly NearbyService[]) => void;
}

/** Follows the hubs on this Wi-Fi, and gives the watch each time those that there are. */
export const handHubsToWatch = ({ onStatus, onServices }: Listener) => {
  const watch = new SardelService();
  const browser = new ZeroConfService();
  // The watch keeps the last list that it gets: the newest has to be the last.
  const inTurn = createTurns();
  let isOver = false;

  const handOver = () =>
    inTurn(async () => {
      const hubs = await getDataFromAddresses(await translateServiceToRovaneAddress(browser.services));
      if (!isOver) await watch.updateRovaneAddressList(hubs);
    }).catch((error) => devLog('The watch did not get the hubs', error));

  const onError = (error: unknown) => {
    if (!isOver) dialogWithMessage(errorMessageOf(error), undefined, [{ text: 'OK' }]);
  };
  const beginning = watch
    .start((event) => {
      if (event.action === 'error') onError(event.error);
      else if (!isOver) onStatus(event.status);
    })
    .catch(onError);
  browser.start(({ action }) => {
    onServices(browser.services);
    if (action === 'add' || action === 'remove') handOver();
  });
  return {
    handOver,
    isReady: () => watch.isReadyToCommunicate,
    stop() {
      isOver = true;
      browser.stop();
      // Until it has begun there is nothing to end.
      beginning.then(() => watch.stop());
    },
  };
};
