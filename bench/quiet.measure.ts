/*
 * Runs the application on a faked clock through long stretches in which its user does nothing: an
 * hour under way with the chart service down, and a night at anchor with three units near.
 * Counters sit between the application and its disk, its cloud and the boat's network. Each test
 * sets the scene, puts the counters back to zero, feeds positions round by round, and then holds
 * the sums against limits. Both use the one variable for the run, which is ended after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { onMapRegionDidChange } from '@/chart/camera/cameraActions';
import { signIn } from '@/chart/engine/testing/signedIn';
import { processStateChange } from '@/content/location/ownPosition';
import { startRecordingTrack } from '@/content/tracks/recording/recordTrack';
import { setConnection } from '@/core/deviceState/connectivity';
import { loginSuccess } from '@/core/session/authActions';
import { getMfdMonitorDetectedMfds } from '@/devices/network/devicesMonitorState';
import { scanNetworkForMFDs } from '@/devices/network/monitor/monitor';
import {
  setAnchoringAlarmIsEnabled,
  setAnchoringAlarmIsInProgress,
  setAnchoringAlarmPosition,
} from '@/features/anchoring/anchoringState';
import { createDisk } from '@/platform/testing/testPlatform';
import { BoatNetwork } from '../simulators/boat/network/boatNetwork';
import type { PhoneAboard } from '../simulators/boat/network/phoneAboard';
import { unitsAboard } from '../simulators/boat/units/aboard';
import { positionUnderWay, tell } from './measuring';

// What the application does by itself while its user does nothing with it.

const HOUR = 3600;
const NIGHT = 8 * HOUR;
const KB = 1024;

let run: Run;
afterEach(() => run.end());

/** What is written to the disk, from now on. */
const watchDisk = (disk = createDisk()) => {
  // Tests set writes back to 0 on this very object, in which the replaced function goes on
  // counting.
  const written = { disk, writes: 0 };
  const { set } = disk.entries;
  disk.entries.set = (name, text) => {
    written.writes += 1;
    // Taken off its object, the method has lost its "this"; the call gives it back.
    return set.call(disk.entries, name, text);
  };
  return written;
};

/** With a crash report goes the trail to it: so many steps at most. */
const LONGEST_TRAIL = 100;

/**
 * The array is emptied in place, so whoever holds it goes on adding to the same one. Clearing the
 * mocks forgets their calls but keeps what they do, such as the refusal of the chart's engine and
 * the counting on the boat's line.
 */
const forgetSent = () => {
  run.sent.splice(0);
  vi.clearAllMocks();
};

/** Tells what has gone to the cloud, and to the services of the makers, and gives its kilobytes. */
const tellSent = () => {
  const { appCenter, crashReporter, firebase } = vi.mocked(run.phone.platform.telemetry, { deep: true });
  // Each report is weighed with the same last 100 steps, so three reports count three trails.
  const trail = crashReporter.addBreadcrumb.mock.calls.slice(-LONGEST_TRAIL);
  const reports = crashReporter.captureException.mock.calls.map((call) => [call, trail]);
  const events = [appCenter.trackEvent, firebase.logEvent, run.phone.productAnalytics.track].flatMap(
    ({ mock }): unknown[] => mock.calls,
  );
  // Characters of the JSON stand for bytes: 2,048 of them make 2 kilobytes.
  const kilobytes = JSON.stringify([run.sent, reports, events]).length / KB;
  tell('… kilobytes sent', kilobytes.toFixed(0));
  tell('… in requests, crash reports, events', `${run.sent.length}, ${reports.length}, ${events.length}`);
  return kilobytes;
};

it('sends little and writes little in an hour under way, though the chart service is down', async () => {
  const written = watchDisk();
  run = await Run.start({
    disk: written.disk,
    // The body has more than 2,000 characters, so some thirty reports that carried the whole of it
    // would fill the 65 kilobytes allowed below.
    answer: ({ address }) => [503, `<html>${address} is not available. ${'Sorry. '.repeat(300)}</html>`],
    prepare: ({ engine }) => engine.TelvarUtils.startTelvar.mockRejectedValue(new Error('No memory')),
  });
  run.phone.setOnline(true);
  run.store.dispatch(setConnection(run.phone.scripted.network));
  await signIn(run);
  await run.store.dispatch(startRecordingTrack());
  // From here on the hour itself counts, without the sign-in and the start of the recording.
  written.writes = 0;
  forgetSent();
  // One round is one second: 3,600 positions, each with a move of the chart, and an error of the
  // receiver in every fifth round.
  for (let second = 0; second < HOUR; second += 1) {
    const position = positionUnderWay(second, Date.now());
    // A receiver without a free sight to the sky.
    if (second % 5 === 0) run.phone.heard.positionError.tell('');
    run.phone.heard.position.tell(position);
    run.store.dispatch(
      onMapRegionDidChange({
        type: 'Feature',
        geometry: { type: 'Point', coordinates: [position.longitude, position.latitude] },
        properties: {
          zoomLevel: 14,
          heading: 71,
          pitch: 0,
          visibleBounds: [
            [position.longitude - 0.01, position.latitude - 0.01],
            [position.longitude + 0.01, position.latitude + 0.01],
          ],
          isUserInteraction: false,
        },
      }),
    );
    // The asynchronous form also lets promises settle between timers; with the plain one, work
    // that awaits something would fall behind the clock.
    await vi.advanceTimersByTimeAsync(1000);
  }
  // The limit below is 3,960 entries: 3,600 for the positions, and 360 for all else.
  tell('an hour under way, chart service down: entries written', `${written.writes}`);
  expect(tellSent()).toBeLessThan(65);
  // Each position of the recording is one.
  expect(written.writes).toBeLessThan(HOUR * 1.1);
});

/**
 * Longitude comes first, as the positions told below read it.
 */
const ANCHOR: [number, number] = [10.5, 59.5];
const UNITS = ['helm', 'wheelhouse', 'processor'];

/** Counts what a phone exchanges with the boat's units, and what it hears of them. */
const listenIn = (aboard: PhoneAboard) => {
  const line = { messages: 0, size: 0, announcements: 0 };
  const count = (bytes: Uint8Array) => {
    line.messages += 1;
    line.size += bytes.length;
  };
  // The real functions are taken before the spies replace them; a spy that called
  // aboard.connectTcp would call itself.
  const { connectTcp, datagrams } = aboard;
  const { hear } = datagrams;
  vi.spyOn(aboard, 'connectTcp').mockImplementation((target, { onBytes, ...listener }) => {
    const { send, close } = connectTcp(target, {
      ...listener,
      // What comes in is counted here and what goes out in send below; both add to the same
      // messages and size.
      onBytes(bytes) {
        count(bytes);
        onBytes(bytes);
      },
    });
    return {
      close,
      send(bytes) {
        count(bytes);
        return send(bytes);
      },
    };
  });
  vi.spyOn(datagrams, 'hear').mockImplementation((group, { onBytes, onError }) =>
    hear(group, {
      onError,
      // Announcements are counted apart, and their bytes aren't part of the size.
      onBytes(bytes) {
        line.announcements += 1;
        onBytes(bytes);
      },
    }),
  );
  return line;
};

it('leaves the units alone for a night at anchor, and the disk too', async () => {
  const written = watchDisk();
  run = await Run.start({ disk: written.disk });
  const { store, phone } = run;
  const boat = new BoatNetwork();
  boat.add(...unitsAboard(boat).filter(({ id }) => UNITS.includes(id)));
  const aboard = boat.phone('skerry');
  // This has to come before the phone goes aboard, or connections made from then on could bypass
  // the count.
  const line = listenIn(aboard);
  phone.goAboard(aboard);
  // Elsewhere nobody connects to the sailing processor.
  store.dispatch(loginSuccess({ _id: 'u', email: 'mate@crew.tovric.example' }));
  store.dispatch(setAnchoringAlarmIsInProgress(true));
  store.dispatch(setAnchoringAlarmPosition(ANCHOR));
  store.dispatch(setAnchoringAlarmIsEnabled(true));
  store.dispatch(scanNetworkForMFDs());
  // Half a minute for the scan to find the units: the night starts only when all three are known.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(getMfdMonitorDetectedMfds(run.state)).toHaveLength(UNITS.length);

  // The phone turns inactive before the counters go back to zero, so the night is measured in that
  // state alone.
  phone.scripted.isActive = false;
  phone.heard.appState.tell(false);
  store.dispatch(processStateChange(true));
  // Written into the same object, because the spies hold it; a new one would stay at zero.
  Object.assign(line, { messages: 0, size: 0, announcements: 0 });
  written.writes = 0;
  forgetSent();
  // 2,880 rounds of ten seconds make the eight hours.
  for (let second = 0; second < NIGHT; second += 10) {
    // The boat swings by at most 0.0001 degree of longitude to either side, some 6 m at this
    // latitude. A full swing takes 2π times 600 seconds, about 63 minutes.
    phone.heard.position.tell({
      ...positionUnderWay(0, Date.now()),
      longitude: ANCHOR[0] + Math.sin(second / 600) / 10_000,
      latitude: ANCHOR[1],
    });
    await vi.advanceTimersByTimeAsync(10_000);
  }
  tell('a night at anchor, three units: messages to and from them', `${line.messages}`);
  tell('… kilobytes in them', (line.size / KB).toFixed(0));
  tell('… announcements heard', `${line.announcements}`);
  tell('… entries written', `${written.writes}`);
  expect(tellSent()).toBeLessThan(1);
  // The units must still be known in the morning: a phone that had lost them would be quiet too,
  // and would pass the limits.
  expect(getMfdMonitorDetectedMfds(run.state)).toHaveLength(UNITS.length);
  // Fewer than 22 messages an hour, for the three units together.
  expect(line.messages).toBeLessThan(175);
  expect(line.announcements).toBeLessThan(220);
  expect(written.writes).toBeLessThan(10);
  // Quiet, and not deaf.
  phone.heard.position.tell({
    ...positionUnderWay(0, Date.now()),
    longitude: ANCHOR[0] + 0.01,
    latitude: ANCHOR[1],
  });
  // 0.01 degree of longitude is more than 500 m here, so one second has to be enough for the alarm
  // to sound.
  await vi.advanceTimersByTimeAsync(1000);
  expect(phone.sound.playing.size).toBe(1);
});
