import type { Bounds } from '@/chart/camera/viewport';
import { networkRequest } from '@/core/outbox/effect';
import { API, HTTP_METHODS } from '@/core/rest';
import { fetchOptsWithToken } from '@/core/rest/storeRequests';
import { getUserData } from '@/core/session/accountSelectors';
import type { AppThunk } from '@/core/store/types';
import { tilesOf } from './areas';

/** Of the tiles that are reported. */
const ZOOM = 9;

/** Tells the makers which parts of the chart are wanted on board. */
export const reportDownloadCenters =
  (bounds: Bounds): AppThunk<Promise<void>> =>
  async (_dispatch, getState) => {
    const user = getUserData(getState());
    for (const [x, y] of user ? tilesOf(bounds, ZOOM) : []) {
      const record = {
        x,
        y,
        z: ZOOM,
        map_version: 1,
        user_email: user?.email ?? null,
        user_key: user?._id ?? null,
      };
      const address = `${API.API_LIST.REST}/tiles/download_log`;
      await networkRequest(address, fetchOptsWithToken(HTTP_METHODS.POST, record)).catch(() => {});
    }
  };
