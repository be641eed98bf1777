import { vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { ItemCloud } from '@/core/outbox/testing/itemCloud';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { isRecord } from '@/platform/isRecord';
import { createDisk, type Disk } from '@/platform/testing/testPlatform';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../../simulators/boat/units/aboard';
import type { Helm } from '../../../../simulators/boat/units/helm';
import { modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { upsertDevice } from '../../registry/deviceOperations';
import { getAllDevices } from '../../registry/registrySelectors';
import { device } from '../../registry/testing/deviceCloud';
import { sync } from '../sync';
import { isSynchronising } from '../syncState';

export type UnitName = 'helm' | 'wheelhouse' | 'cockpit';

const USER = { _id: 'u', quarn_id: 'q', email: 'ida@example.com' };

/** A boat with its chartplotters, a cloud, and phones that come aboard. */
export const createWorld = () => {
  const boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  const cloud = new ItemCloud();
  const unitOf = (name: UnitName) => {
    const unit = boat.units.find(({ id }) => id === name);
    if (!unit?.helm || !unit.details) throw new Error(`${name} is no chartplotter`);
    return { ...unit, helm: unit.helm satisfies Helm, details: unit.details };
  };

  /** As the user has registered it. */
  const registered = (name: UnitName): RegisteredDevice => {
    const { address, details, hotspot, code = '' } = unitOf(name);
    const { model = 'Strait 12', publicIdentityMd5 } = Object.fromEntries(new URL(code).searchParams);
    return {
      ...device(name, String(details.name)),
      serial_number: String(details.serialNumber),
      properties: {
        type: 'mfd',
        model,
        ip: address,
        deviceId: name,
        passphrase: hotspot?.passphrase,
        public_id_md5: publicIdentityMd5,
      },
    };
  };

  const answer = async (request: SentRequest): Promise<CloudAnswer> => {
    const [status, body] = await cloud.answer(request);
    return [status, isRecord(body) && body._id === USER._id ? { ...USER, ...body } : body];
  };

  /** Takes a phone in hand: switches it on with what its disk has. */
  const takePhone = async (disk: Disk = createDisk(), isOnline = true) => {
    let run: Run | undefined;
    run = await Run.start({
      disk,
      answer: async (request) => {
        if (!run?.phone.scripted.network.isInternetReachable) throw new TypeError('Network request failed');
        return answer(request);
      },
    });
    run.phone.goAboard(boat.phone('skerry'));
    if (!run.state.auth.user?._id) {
      run.store.dispatch(loginSuccess({ ...USER, user_settings: {} }));
    }
    run.store.dispatch(saveUserTokens({ token: 'token' }));
    run.phone.setOnline(isOnline);
    return run;
  };

  return { boat, cloud, unitOf, registered, takePhone };
};
export type World = ReturnType<typeof createWorld>;

/** Of the system, before a test takes the clock. */
const later = setTimeout;
/** A unit signs and checks its tokens in time that no test moves. */
const letUnitThink = (time: number) => new Promise((resolve) => later(resolve, time));

const MOST_STEPS = 600;
/** Milliseconds. */
const MOMENT = 100;

/** Syncs as the device's page does, and waits for the end. */
export const syncWith = async (run: Run, record: RegisteredDevice) => {
  if (!getAllDevices(run.state).some(({ local_id }) => local_id === record.local_id)) {
    run.store.dispatch(upsertDevice(record));
  }
  const { params } = run.state.modals;
  let isBegun = false;
  const unsubscribe = run.store.subscribe(() => {
    isBegun ||= isSynchronising(run.state);
  });
  // A failure tells the user, also where the sync hasn't begun.
  const isOver = () => (isBegun || run.state.modals.params !== params) && !isSynchronising(run.state);
  run.store.dispatch(sync(record));
  // A phone gives such a unit five seconds. On a busy machine that must not be over before it has thought.
  const isNewer = modelIsZorvikMFD(record.properties.model);
  for (let step = 0; step < MOST_STEPS && !isOver(); step += 1) {
    await letUnitThink(isNewer ? 5 : 0);
    await vi.advanceTimersByTimeAsync(isNewer ? MOMENT / 10 : MOMENT);
  }
  unsubscribe();
  await vi.advanceTimersByTimeAsync(MOMENT);
};
