/*
 * Pairs devices with accounts and undoes it, under two sets of paths that differ only in the
 * status for a taken device, 400 or 409. Both ways first go through asked, which checks the caller
 * and looks up who holds the device now.
 */
import type { Cloud } from './cloud/cloud';
import { refuse } from './http/refusal';
import { type Call, del, type Handler, param, post, serve } from './http/routes';

/** Knows to whose account each sailing processor belongs: to one at most. */
export const devicePairing = ({ accountOf, database }: Cloud): Handler => {
  const asked = async (call: Call) => {
    const account = await accountOf(call);
    if (param(call, 'account') !== account) {
      refuse('ACCESS_DENIED');
    }
    const device = param(call, 'device');
    return {
      account,
      device,
      holder: database.text('SELECT account FROM pairings WHERE device = ?', device),
    };
  };

  const pair =
    (refusalOfTaken: number): Handler =>
    async (call) => {
      // A free device has no holder, so the caller stands in as one and passes the check below.
      // Pairing again with the same account therefore succeeds as well.
      const { account, device, holder = account } = await asked(call);
      if (holder !== account) {
        return Response.json({ message: 'The device is paired to another user' }, { status: refusalOfTaken });
      }
      database.run('INSERT OR REPLACE INTO pairings VALUES (?, ?)', device, account);
      return Response.json({});
    };

  const unpair: Handler = async (call) => {
    const { account, device, holder } = await asked(call);
    if (holder !== account) {
      // A device that nobody holds is NOT_FOUND; one that somebody else holds is ACCESS_DENIED.
      refuse(holder === undefined ? 'NOT_FOUND' : 'ACCESS_DENIED');
    }
    database.run('DELETE FROM pairings WHERE device = ?', device);
    return Response.json({});
  };

  return serve([
    post('/devices/v1/:device/users/:account', pair(400)),
    del('/devices/v1/:device/users/:account', unpair),
    post('/devices/devices/:device/users/:account', pair(409)),
    del('/devices/devices/:device/users/:account', unpair),
  ]);
};
