/*
 * Tests the command connection to a unit against a simulated phone, whose connections the test
 * opens, answers and ends by hand. Time is moved on by hand too, so that limits can be checked to
 * the millisecond. `open` gives both ends of a connection, and `endOf` lets a test look at a
 * promise without waiting for it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import {
  requestLorvexAuthenticationWithPin,
  requestLorvexAuthenticationWithToken,
} from './lorvex/lorvexCommands';
import { requestDeviceDetailsCommand } from './unitQueries';
import {
  openWebsocket,
  sendCommandAcrossWebsocket,
  sendCommandAndWait,
  sendWebsocketCommandToMfd,
} from './unitSocket';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

/**
 * Also lets pending promise callbacks run, which is why tests call it with 0 before they look at a
 * result.
 */
const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const newest = () => {
  const connection = run.phone.connections.at(-1);
  if (!connection) throw new Error('Nothing was opened');
  return connection;
};
/**
 * The unit has to open before `opening` is awaited: the promise resolves only then, and the test
 * would hang. The connection is already there, since `openWebsocket` asks for it at once.
 */
const open = async () => {
  const opening = openWebsocket('192.168.1.5');
  const unit = newest();
  unit.open();
  return { socket: await opening, unit };
};
/** What a piece of work ends with, once it has ended. */
const endOf = (work: Promise<string>) => {
  // Filled in later. While `text` is undefined, the work is still going on.
  const end: { text?: string } = {};
  // A failure is caught here as well, so that an expected one doesn't count as an unhandled
  // rejection.
  work.then(
    (text) => {
      end.text = text;
    },
    (error) => {
      end.text = error.message;
    },
  );
  return end;
};

it('gives the next text that comes, or the first that is accepted', async () => {
  const { socket, unit } = await open();
  const next = endOf(sendCommandAcrossWebsocket(requestDeviceDetailsCommand, socket));
  expect([unit.address, unit.sent]).toEqual(['ws://192.168.1.5:2053', ['{"DeviceReq":true}']]);
  unit.tell('first');
  unit.tell('second');
  await later(0);
  expect(next.text).toBe('first');

  // Throws on "heartbeat", which isn't JSON, and on the `Device` reply, which has no `EventSet`.
  // Both must count as no reply rather than end the wait; id 6 is simply refused.
  const isList = (text: string) => JSON.parse(text).EventSet[0].id === 29;
  const list = endOf(sendCommandAndWait({ EventSet: [{ id: 29 }] }, socket, isList));
  for (const text of ['heartbeat', '{"Device":{}}', '{"EventSet":[{"id":6}]}', '{"EventSet":[{"id":29}]}']) {
    unit.tell(text);
  }
  await later(0);
  expect(list.text).toBe('{"EventSet":[{"id":29}]}');
});

it('waits as long as it is told, and without a time until the connection ends', async () => {
  const { socket, unit } = await open();
  const limited = endOf(sendCommandAcrossWebsocket({ A: 1 }, socket, true, 1000));
  await later(999);
  expect(limited.text).toBeUndefined();
  await later(1);
  // The promise has already failed at 1000 milliseconds, so this text can't change its end.
  unit.tell('too late');
  await later(0);
  expect(limited.text).toBe('web socket timeout sending command: {\n  "A": 1\n}');

  const endless = endOf(sendCommandAcrossWebsocket({ A: 1 }, socket));
  await later(3_600_000);
  expect(endless.text).toBeUndefined();
  unit.end();
  await later(0);
  expect(endless.text).toContain('web socket error ');
  // On an ended connection a command fails whether or not it waits for a reply, since both ways
  // check `isOpen` before they send.
  for (const waits of [false, true]) {
    await expect(sendCommandAcrossWebsocket({ A: 1 }, socket, waits)).rejects.toThrow('web socket error ');
  }
  socket.close();

  // Closing it ourselves must end a waiting command too, or it would wait for ever without a time
  // limit.
  const own = await open();
  const closed = endOf(sendCommandAcrossWebsocket({ A: 1 }, own.socket));
  own.socket.close();
  await later(0);
  expect(closed.text).toContain('web socket error ');
});

it('doesn’t tell in its errors what lets a phone in', async () => {
  const commands = [requestLorvexAuthenticationWithPin('2580'), requestLorvexAuthenticationWithToken('2580')];
  for (const command of commands) {
    const { socket, unit } = await open();
    // Has to run out before the next command is sent, because that one takes over listening on the
    // same socket.
    const late = endOf(sendCommandAcrossWebsocket(command, socket, true, 10));
    await later(10);
    const broken = endOf(sendCommandAcrossWebsocket(command, socket));
    unit.end(new Error('reset'));
    await later(0);
    // The unit itself must get the command in full; only the texts of errors are masked.
    expect(JSON.parse(unit.sent[0] ?? '')).toEqual(command);
    expect(late.text).toContain('"id": ');
    expect(broken.text).toContain('web socket error {"message":"reset"}\nCommand: {');
    expect(`${late.text}${broken.text}`).not.toContain('2580');
  }
});

it('closes the connection of a single command when it is answered, and when the time is up', async () => {
  const answered = endOf(sendWebsocketCommandToMfd('10.0.0.1', requestDeviceDetailsCommand, 1000));
  newest().open();
  newest().tell('{"Device":{}}');
  await later(0);
  expect([answered.text, newest().state()]).toEqual(['{"Device":{}}', 'ended']);

  const silent = endOf(sendWebsocketCommandToMfd('10.0.0.2', requestDeviceDetailsCommand, 1000));
  // The same time limits the opening, and again the answer once it is open.
  expect(newest().wish).toEqual({ timeout: 1000 });
  // The phone had to wait for its way there.
  await later(900);
  newest().open();
  // The count for the answer starts at the opening: 900 + 999 milliseconds after the start the
  // connection is still open, and one more ends it.
  await later(999);
  expect(newest().state()).toBe('open');
  await later(1);
  expect(newest().state()).toBe('ended');
  expect(silent.text).toContain('web socket error ');
});

it('gives a unit up that takes the connection and never opens it', async () => {
  const boat = new BoatNetwork();
  boat.add({ id: 'helm', address: '127.0.0.21', ports: { 2053: { serve: () => {} } } });
  run.phone.goAboard(boat.phone('skerry'));
  const opening = endOf(openWebsocket('127.0.0.21').then(() => 'open'));
  // Well beyond the 10 seconds that an opening may take when no time is given.
  await later(60_000);
  expect(opening.text).toContain('web socket error ');
});
