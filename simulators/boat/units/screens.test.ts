/*
 * Plays a phone that watches the screens of two chartplotters over websockets. The whole boat is
 * built anew for each test, and listen collects what a socket says, with 'end' once it closes.
 * Time is real here, so the tests wait for what they expect within a limit.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { PLAYED_PATHS, PLAYED_PORT } from '../../../src/platform/mirroring/playedMessages';
import { createTestPlatform } from '../../../src/platform/testing/testPlatform';
import { BoatNetwork } from '../network/boatNetwork';
import { unitsAboard } from './aboard';

let platform: ReturnType<typeof createTestPlatform>['platform'];
let boat: BoatNetwork;
beforeEach(() => {
  boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  const test = createTestPlatform();
  test.goAboard(boat.phone('skerry'));
  ({ platform } = test);
});

const listen = (address: string, wish = {}) => {
  const heard: string[] = [];
  const listener = {
    onOpen: () => {},
    onText: (text: string) => heard.push(text),
    onEnd: () => heard.push('end'),
  };
  return { heard, socket: platform.openSocket(address, listener, wish) };
};

it('shows what the helm sees, and lets whoever stands there decide about other hands', async () => {
  const pictures = listen(`ws://127.0.0.21:${PLAYED_PORT}${PLAYED_PATHS.pictures}`);
  const control = listen(`ws://127.0.0.21:${PLAYED_PORT}${PLAYED_PATHS.control}`);
  const say = (message: object) => control.socket.send(JSON.stringify(message));
  // The boat sails on.
  await vi.waitFor(() => expect(new Set(pictures.heard).size).toBeGreaterThan(1), 30_000);
  // A thousand characters after the prefix rule out an empty picture.
  expect(pictures.heard[0]).toMatch(/^data:image\/png;base64,.{1000}/);
  say({ wish: 'authenticate' });
  await vi.waitFor(() => expect(control.heard).toContain('{"isAllowed":true}'), 5000);
  boat.change('helm', { isControlLocked: true });
  await vi.waitFor(() => expect(control.heard.at(-1)).toBe('{"isLocked":true}'), 5000);
  for (const { socket } of [pictures, control]) socket.close();
});

// The certificate is the right one, so it is the guessed token that the unit turns down. Hearing
// 'end' alone means that no picture came first.
it('shows the newer one’s screen to nobody whom it does not know', async () => {
  const certificate = String(boat.units.find(({ id }) => id === 'cockpit')?.details?.publicIdentity);
  const { heard } = listen('wss://127.0.0.23:8444/api/v1/mirroring', {
    trust: { certificate },
    headers: { Authorization: 'Bearer guessed' },
  });
  await vi.waitFor(() => expect(heard).toEqual(['end']), 5000);
});
