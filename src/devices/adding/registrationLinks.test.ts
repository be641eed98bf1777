import { expect, it } from 'vitest';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../simulators/boat/units/aboard';
import { detailsFromRegistrationDeepLink } from './registrationLinks';

const boat = new BoatNetwork();
boat.add(...unitsAboard(boat));

const CODE = 'AT8A//8AAA==';
const UNIT = `lang=en&ssid=My boat&passphrase=a/b?c&d=e%&ip=192.168.0.1&devicecode=${CODE}&swversion=64.1`;
const NETWORK = { ssid: 'My boat', passphrase: 'a/b?c&d=e%', ip: '192.168.0.1' };

it.each([
  [
    `v/mfd/register?lang=en&origin=sticker&devicecode=${CODE}&utm_source=x`,
    {
      lang: 'en',
      origin: 'sticker',
      devicecode: CODE,
      os_family: 'VYX',
      mfdBrand: 'v',
      registrationContext: 'register',
    },
  ],
  // A system that opens a link has made blanks of its pluses.
  [
    'c/mfd/register?lang=en&devicecode=AT8A  8AAA==&name=Helm&origin=mfd',
    { devicecode: 'AT8A++8AAA==', name: 'Helm' },
  ],
  [
    `https://any.example/d/mfd/connect?${UNIT}&name=Fore%20deck&origin=mfd&reg=1`,
    { ...NETWORK, name: 'Fore deck', origin: 'mfd', reg: '1' },
  ],
  [`d/mfd/connect?${UNIT}&name=Helm&origin=mfd`, { ...NETWORK, registrationContext: 'connect' }],
  [
    'd/SailingProcessor/connect?lang=en&model=Bostrel 2&devicecode=120046113BO1&origin=sticker',
    { os_family: 'LORVEX' },
  ],
  [
    'v/trollingmotor/connect?lang=en&model=Dravel 60&origin=manual',
    { os_family: 'QUESSA', model: 'Dravel 60' },
  ],
])('reads %s', (link, details) => {
  expect(detailsFromRegistrationDeepLink(link)).toMatchObject(details);
});

it.each([
  `v/mfd/register?lang=en&devicecode=${CODE}&origin=sticker`,
  'v/mfd/register?lang=en&origin=sticker&devicecode=no code',
  `x/mfd/register?lang=en&origin=sticker&devicecode=${CODE}`,
  'v/trollingmotor/connect?lang=en&model=Pellar&origin=manual',
  'https://example.com/',
  'WIFI:S:Helm;P:x;;',
])('refuses %s', (text) => {
  expect(() => detailsFromRegistrationDeepLink(text)).toThrow('Not a Device registration link');
});

it('takes no name from a link that nobody would give a unit', () => {
  const details = detailsFromRegistrationDeepLink(
    `d/mfd/connect?${UNIT}&name=${'x'.repeat(2000)}&origin=mfd`,
  );
  expect([details.name, details.origin]).toEqual([undefined, 'mfd']);
});

it('reads the codes that the units aboard show', () => {
  expect(
    boat.units.map(({ code }) => code && detailsFromRegistrationDeepLink(code)).filter(Boolean),
  ).toMatchObject([
    { os_family: 'VYX', name: 'Helm', ssid: 'Skjærgård', ip: '127.0.0.21' },
    { os_family: 'VYX', name: 'Førerhus' },
    { os_family: 'ZORVIK', brand_name: 'Caldrin', serial_number: '24001806', model: 'QZR' },
    { os_family: 'LORVEX', model: 'FyrnEdge' },
  ]);
});
