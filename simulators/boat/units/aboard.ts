import { FYRN_EDGE_MODEL, QZR } from '../../../src/devices/device/models';
import { BRIVEL_BRAND, CALDRIN_BRAND, DOVRAK_BRAND } from '../../../src/devices/device/vocabulary';
import type { BoatNetwork } from '../network/boatNetwork';
import type { Unit } from '../network/unit';
import { chartplotter } from './chartplotter';
import { hub } from './hub';
import { newerChartplotter } from './newerChartplotter';
import { sailingProcessor } from './sailingProcessor';
import { trollingMotor } from './trollingMotor';
import { watch } from './watch';

/** The units of the simulated boat, as they are when it is new. */
export const unitsAboard = (boat: BoatNetwork): Unit[] => [
  chartplotter(boat, {
    id: 'helm',
    address: '127.0.0.21',
    model: 'Strait 12',
    brand: BRIVEL_BRAND,
    keys: ['MENU', 'ZOOMIN', 'ZOOMOUT'],
    hotspot: { name: 'Helm-21', passphrase: 'starboard' },
    details: {
      name: 'Helm',
      version: '64.10.1',
      language: 'en',
      serialNumber: 21_004_711,
    },
  }),
  chartplotter(boat, {
    id: 'wheelhouse',
    address: '127.0.0.22',
    model: 'Reef 9',
    brand: BRIVEL_BRAND,
    keys: ['PAGE', 'MENU', 'ZOOMIN', 'ZOOMOUT', 'ENTER', 'CANCEL', 'WAYPOINT', 'MOB', 'POWER'],
    hotspot: { name: 'Førerhus-22', passphrase: 'larboard' },
    details: {
      name: 'Førerhus',
      version: '64.2.9',
      language: 'nb',
      serialNumber: 19_000_322,
    },
  }),
  newerChartplotter({
    id: 'cockpit',
    address: '127.0.0.23',
    model: QZR,
    brand: CALDRIN_BRAND,
    hotspot: { name: 'Cockpit-23', passphrase: 'half-hitch' },
    details: {
      name: 'Cockpit',
      version: 'QZR-2.4.118',
      language: 'en',
      serialNumber: 24_001_806,
    },
  }),
  sailingProcessor(boat, {
    id: 'processor',
    address: '127.0.0.24',
    model: FYRN_EDGE_MODEL,
    brand: DOVRAK_BRAND,
    hotspot: { name: 'Regatta-24', passphrase: 'spinnaker' },
    details: {
      name: 'Regatta',
      version: '2.1.0',
      language: 'en',
      serialNumber: '120046113',
      pin: '1234',
      tries: 3,
      pause: 300,
    },
  }),
  hub({
    id: 'hub',
    address: '127.0.0.25',
    model: 'Hub',
    brand: DOVRAK_BRAND,
    hotspot: { name: 'Displays-25', passphrase: 'telltale' },
    details: {
      name: 'Displays',
      version: '1.8.2',
      language: 'en',
      serialNumber: 'H25-00817',
    },
  }),
  trollingMotor({
    id: 'motor',
    address: '127.0.0.26',
    details: { name: 'Dravel Bow', version: '1.2.3.4567-x', language: 'en', serialNumber: 'D26-00391' },
  }),
  watch({
    id: 'watch',
    address: '127.0.0.27',
    details: { name: 'Watch', version: '1.0.0', language: 'en', serialNumber: 'W27-00052' },
  }),
];
