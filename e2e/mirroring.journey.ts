import { createHash } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { clientOf } from '../simulators/testing/client';
import { signOnClient } from '../simulators/testing/signOn';
import { lookAround, openAccountPages, openWorld, passNotice, passOnboarding, type World } from './browser';

/** One of the people who build this: others see their devices in the editions of the hardware brands alone. */
const CREW = { email: 'ida@crew.tovric.example', password: 'fair-winds' };

let world: World;

/** Gives them an account with two chartplotters of the simulated boat. */
const prepare = async () => {
  const account = signOnClient(world.simulators);
  const call = clientOf(world.simulators);
  const person = { step: 'sign-up', email: CREW.email, 'new-password': CREW.password, 'first-name': 'Ida' };
  const { code } = await account.send(person);
  const { id_token: sso_token } = (await account.redeem(code)).body;
  const { token } = (await call('POST', 'v1/quarn/login', { body: { sso_token } })).body;
  for (const { id, address, hotspot, details = {}, ...make } of world.simulators.boatNetwork.units) {
    if (id === 'cockpit' || id === 'helm') {
      const { model, brand } = { model: '', brand: '', ...make };
      const body = {
        local_id: details.deviceCode,
        device_name: details.name,
        device_type_id: 'chartplotter-generic',
        connection_type: 'wifi',
        device_software_version: details.version,
        serial_number: String(details.serialNumber),
        properties: {
          type: 'mfd',
          deviceId: details.deviceCode,
          model,
          brand,
          ip: address,
          ssid: hotspot?.name,
          passphrase: hotspot?.passphrase,
          public_id_md5: createHash('md5').update(`${details.publicIdentity}`, 'base64').digest('hex'),
        },
      };
      expect((await call('POST', 'v1/connected_devices', { token, body })).status).toBe(200);
    }
  }
};

beforeAll(async () => {
  world = await openWorld();
  // What goes to the unit directly.
  await world.context.addInitScript(() => {
    const said: string[] = [];
    Object.assign(globalThis, { said });
    const { send } = RTCDataChannel.prototype;
    RTCDataChannel.prototype.send = function (this: RTCDataChannel, ...data) {
      said.push(`${this.label} ${data}`);
      Reflect.apply(send, this, data);
    };
  });
  await prepare();
  await world.page.reload();
  const pages = await openAccountPages(world, CREW.email);
  await pages.getByLabel('Password').fill(CREW.password);
  await pages.getByRole('button', { name: 'Sign in' }).click();
  await passOnboarding(world);
  await passNotice(world);
});
afterAll(() => world?.close());

const button = (name: string) => world.page.getByRole('button', { name, exact: true });
const mirror = async (unit: string) => {
  await world.page.getByText(unit, { exact: true }).first().click();
  await button('Connect').click();
  await button('Mirror').click();
  await lookAround(world.page);
  await button('OK').click();
};

it('shows the screen of a newer chartplotter, which takes taps, and never an old picture', async () => {
  const { page, simulators } = world;
  const video = page.locator('video');
  /** Seconds of it that have been shown. */
  const shown = () =>
    video
      .evaluate(({ currentTime }: HTMLVideoElement) => currentTime, undefined, { timeout: 1000 })
      .catch(() => 0);
  await mirror('Cockpit');
  await expect.poll(shown).toBeGreaterThan(0.5);

  // The window can't turn, so the whole is drawn smaller.
  const area = (await video.boundingBox())!;
  const scale = area.width / 794;
  await page.mouse.click(area.x + 10 * scale, area.y + 20 * scale);
  const tap = '{"x":10,"y":20,"clientWidth":794,"clientHeight":390,"isLongPress":false}';
  await expect.poll(() => page.evaluate(() => Reflect.get(globalThis, 'said'))).toEqual([`tap ${tap}`]);

  simulators.boatNetwork.change('cockpit', { isAsleep: true });
  await page.getByText('Loading the mirrored screen').waitFor();
  expect(await video.count()).toBe(0);
  simulators.boatNetwork.change('cockpit', { isAsleep: false });
  await expect.poll(shown).toBeGreaterThan(0);

  simulators.boatNetwork.change('cockpit', { isAway: true });
  await page.getByText('Unable to mirror', { exact: true }).waitFor({ timeout: 5000 });
  simulators.boatNetwork.change('cockpit', { isAway: false });
  await button('Try again').click();
  await expect.poll(shown).toBeGreaterThan(0);
  await button('Exit').click();
  await button('Mirror').waitFor();
});

it('controls an older chartplotter with its keys, and leaves to the page where that began', async () => {
  const { page } = world;
  await page.goBack();
  // It comes where the chartplotter takes more than a second to answer, over whatever is pressed next.
  await page.addLocatorHandler(page.getByText(/^Please allow remote control/), async () => {
    await lookAround(page);
    await button('Close').click();
  });
  await mirror('Helm');
  await button('Remote control').click();
  await button('Zoom out').click();
  await button('Pages').waitFor();
  await button('Exit').click();
  await button('Exit remote control and mirroring').click();
  await button('Mirror').waitFor();
});
