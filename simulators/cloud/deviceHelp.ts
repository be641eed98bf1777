/*
 * Supplies the documents, videos and error descriptions that are merged into a device's record on
 * its way out. `helpFor` looks them up by `device_type_id`: a type without an entry gets `help`
 * undefined, and any type but the Quessa gets `error_codes` undefined, and JSON leaves out
 * undefined fields. The errors are told apart by their position in the list, so a new one belongs
 * at the end; put in the middle, it would shift all that follow. Nothing here is stored with the
 * device, so a change shows in the next answer.
 */
import {
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
} from '../../src/devices/device/vocabulary';
import { DOCUMENTS } from './addresses';
import type { Item } from './items';

/**
 * The address starts with `DOCUMENTS` and has no host, which is what `withAddresses` looks for in
 * a JSON answer to put the caller's host in front. `motor/CARE` becomes
 * `/documents/files/motor/CARE.pdf`. Give `file` without a leading slash or an ending, as both are
 * added here.
 */
const document = (file: string, title: string, description = '') => ({
  url: `${DOCUMENTS}${file}.pdf`,
  title,
  description,
});
/** The video service knows its videos by eleven characters. */
const video = (id: string, title: string, description: string) => ({
  url: `https://www.youtube.example/watch?v=${id.padEnd(11, '0')}`,
  title,
  description,
});

/**
 * One object, used by the motor's documents and by both battery errors. Whoever changes its text
 * changes it in all three places.
 */
const battery = document(
  'motor/BATTERIES',
  'Batteries and charging',
  'Which ones, and how to look after them',
);
/**
 * Shared as well: the Pellar has nothing else, the Quessa lists it among others, and the errors
 * E101 and E401 point to it.
 */
const installation = document('motor/INSTALLATION', 'Installation manual');
/**
 * The id has ten characters, so `video` pads it to `bow-offset0`. The Quessa's videos and both
 * compass errors use this one object. Its address is a whole one, so `withAddresses` leaves it as
 * it is.
 */
const bowOffset = video('bow-offset', 'Tell the motor where the bow is', 'On the water, in three minutes');

/** What the makers have written and filmed, by the kind of product. */
const HELP: Record<string, { docs: object[]; videos: object[] }> = {
  [DEVICE_TYPE_MFD]: {
    docs: [
      document('plotter/QUICK_START', 'Quick start guide', 'From the box to the first chart'),
      document('plotter/USER_MANUAL', 'User manual', 'What every key does'),
      document('plotter/SYNC', 'Work with your phone', 'Pair it, and sync waypoints and routes'),
    ],
    videos: [video('plotter-pair', 'Connect your phone', 'Pair a phone with your chartplotter')],
  },
  [DEVICE_TYPE_LORVEX]: {
    docs: [document('processor/QUICK_START', 'Quick start guide')],
    videos: [],
  },
  [DEVICE_TYPE_PELLAR]: { docs: [installation], videos: [] },
  [DEVICE_TYPE_QUESSA]: {
    docs: [
      document('motor/QUICK_START', 'Quick start guide', 'Mount it, lower it, go'),
      document('motor/USER_MANUAL', 'User manual', 'Learn all about your motor'),
      installation,
      document('motor/REMOTE', 'Remote and foot pedal', 'Pair them, and choose what their buttons do'),
      battery,
      document('motor/CARE', 'Care and storage', 'After each trip, and before the winter'),
    ],
    videos: [
      bowOffset,
      video('boat-scale', 'Set the boat scale', 'When the motor does too much, or too little'),
    ],
  },
};

/** By the ids that a motor reports, from 0. */
const MOTOR_ERRORS = [
  {
    errorCode: 'E100',
    type: 'Battery',
    shortDescription: 'Low voltage',
    notes: 'The battery is nearly empty. The motor limits its power.',
    actionToTake: 'Head for the harbor at low speed, and charge the battery.',
    icon: 'battery',
    severity: 2,
    help: { docs: [battery], videos: [] },
  },
  {
    errorCode: 'E101',
    type: 'Battery',
    shortDescription: 'High voltage',
    notes: 'The battery gives more than the motor can take. The motor has stopped.',
    actionToTake: 'Disconnect the charger. Check that the battery is of the right kind.',
    icon: 'battery',
    severity: 4,
    help: { docs: [battery, installation], videos: [] },
  },
  {
    errorCode: 'E200',
    type: 'Propeller',
    shortDescription: 'Blocked',
    notes: 'Something holds the propeller.',
    actionToTake: 'Turn the motor off, lift it, and free the propeller of line and weed.',
    severity: 4,
  },
  {
    errorCode: 'E201',
    type: 'Propeller',
    shortDescription: 'Too hot',
    notes: 'The motor cools down before it gives full power again.',
    actionToTake: 'Wait ten minutes with the motor in the water.',
    severity: 3,
  },
  {
    errorCode: 'E300',
    type: 'Steering',
    shortDescription: 'Stiff',
    notes: 'The shaft turns more slowly than it should.',
    actionToTake: 'Look for weed and sand at the shaft, and rinse it with fresh water.',
    severity: 2,
  },
  {
    errorCode: 'E400',
    type: 'Position',
    shortDescription: 'No signal',
    notes: 'The motor does not know where it is. It cannot hold the boat at anchor lock.',
    actionToTake: 'Keep the motor clear of bridges and high quays, and take the helm yourself.',
    severity: 3,
  },
  {
    errorCode: 'E401',
    type: 'Compass',
    shortDescription: 'Disturbed',
    notes: 'Iron or a loudspeaker is too close to the motor head.',
    actionToTake: 'Move it away, and calibrate the compass.',
    severity: 1,
    help: { docs: [installation], videos: [bowOffset] },
  },
  {
    errorCode: 'E402',
    type: 'Compass',
    shortDescription: 'Not calibrated',
    notes: 'The motor cannot keep a heading yet.',
    actionToTake: 'Calibrate the compass on open water, away from other boats.',
    severity: 1,
    help: { docs: [], videos: [bowOffset] },
  },
];

/** What the cloud adds to the record of a device. */
export const helpFor = ({ device_type_id }: Item) => ({
  help: HELP[String(device_type_id)],
  error_codes: device_type_id === DEVICE_TYPE_QUESSA ? MOTOR_ERRORS : undefined,
});
