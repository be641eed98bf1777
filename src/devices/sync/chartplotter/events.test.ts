/*
 * Runs create and fetchList against a scripted unit instead of a connection. The script plays its
 * frames in order and then ends, so each case shows which frame is taken as the answer and what
 * comes out when none fits.
 */
import { expect, it } from 'vitest';
import type { UnitListener, UnitSocket } from '../../link/unitSocket';
import { create, fetchList } from './events';

/** A unit that says these things as soon as it is asked. */
const unitSaying = (...texts: unknown[]): UnitSocket => {
  let listener: UnitListener | undefined;
  return {
    address: '127.0.0.21',
    isOpen: () => true,
    listen: (next) => {
      listener = next;
    },
    // The frames don't depend on what is sent. They come after a microtask, not within the call,
    // and the end follows the last one.
    send: async () => {
      await Promise.resolve();
      // A string goes out as it is, so that 'what?' arrives as broken JSON.
      for (const text of texts) listener?.onText(typeof text === 'string' ? text : JSON.stringify(text));
      listener?.onEnd(new Error('gone'));
    },
    close: () => {},
  };
};
const said = (event: object) => ({ EventSet: [event] });

it.each([
  ['the answer', [said({ id: 6, wpId: '{a}' })], '{a}'],
  [
    'the answer after what somebody did at the helm',
    [
      said({ id: 26, wpId: '{b}' }),
      said({ id: 6, wpId: '{c}', wpName: 'Mole' }),
      said({ id: 6, wpId: '{d}', sync_id: 'other' }),
      said({ id: 6, wpId: '{a}', wpName: 'Reef', sync_id: 's' }),
    ],
    '{a}',
  ],
  [
    'an answer with a name of the unit’s own',
    [said({ id: 6, wpId: '{a}', wpName: 'WPT 001', sync_id: 's' })],
    '{a}',
  ],
  [
    'a shortened name, and not another waypoint that was marked at the helm',
    [said({ id: 6, wpId: '{b}', wpName: 'Re', latitude: 1 }), said({ id: 6, wpId: '{a}', wpName: 'Re' })],
    '{a}',
  ],
  ['no id from words that mean nothing', ['what?'], undefined],
  ['no id from a unit that is gone', [], undefined],
])('takes %s for a new waypoint', async (_what, texts, id) => {
  // Against this, '{c}' falls by its name, '{d}' by its sync_id, and the first 'Re' by its
  // latitude, 58 degrees off. The second 'Re' passes as the start of 'Reef'.
  const event = { id: 6, wpName: 'Reef', sync_id: 's', latitude: 59 };
  expect(await create(unitSaying(...texts), event, 'wpId')).toBe(id);
});

const waypoints = {
  id: 29,
  includeDeleted: 'all',
  list: 'waypoints',
  deletedList: 'deletedWaypoints',
  asker: 'phone',
};
const isNamed = (value: unknown): value is { wpId: string } =>
  typeof value === 'object' && value !== null && 'wpId' in value;

it('waits for the list, marks what lies in the bin, and leaves out what is none', async () => {
  const list = { id: 29, waypoints: [{ wpId: 'a' }, null], deletedWaypoints: [{ wpId: 'b' }] };
  // Only the last frame holds an event with id 29. The null in its list is dropped by isNamed.
  const unit = unitSaying('what?', { Device: {} }, said({ id: 6, wpId: 'c' }), said(list));
  expect(await fetchList(unit, waypoints, isNamed)).toEqual([{ wpId: 'a' }, { wpId: 'b', deleted: true }]);
  await expect(fetchList(unitSaying(said({ id: 29 })), waypoints, isNamed)).rejects.toThrow(
    'phone: Malformed response: {\n',
  );
});
