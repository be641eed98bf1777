import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { API, fetchOpts } from '@/core/rest';
import type { Share } from './share';
import {
  getAcceptedSharesSuccess,
  putShareRequest,
  putShareRollback,
  putShareSuccess,
} from './sharesActions';
import { getSavedRoutes } from './sharesSelectors';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const share: Share = {
  _id: 's',
  id: 's',
  object_type: 'route',
  route: { _id: 'r', name: 'Out', deleted: true },
};

it.each([
  ['taken', 200, 0],
  ['refused', 403, undefined],
])('keeps the item of a share whose change is %s', async (_what, status, flags) => {
  run.store.dispatch(getAcceptedSharesSuccess([share]));
  const changed = { ...share, user_settings: { flags: 0 } };
  run.store.dispatch(
    putShareRequest(
      { ...changed, share_id: 's' },
      {
        effect: { url: `${API.API_LIST.REST}/user/shares/s`, opts: fetchOpts({ method: 'PUT' }) },
        commit: putShareSuccess([changed]),
        rollback: putShareRollback(),
      },
    ),
  );
  run.answer = () => [status, { ...changed, route: undefined }];
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(1);
  const [saved] = getSavedRoutes(run.state);
  expect(saved).toMatchObject({ _id: 'r', name: 'Out', share_id: 's', item_type: 'SAVED_SHARE_ROUTE' });
  expect([saved?.deleted, saved?.user_settings?.flags]).toEqual([undefined, flags]);
});
