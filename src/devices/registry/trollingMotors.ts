import { isCaldrinApp } from '@/core/config/edition';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { randomUuid } from '@/platform/randomUuid';
import {
  BRIVEL_BRAND,
  CALDRIN_BRAND,
  DEVICE_CONNECTION_TYPE_BLE,
  DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
  DEVICE_TYPE_QUESSA,
} from '../device/vocabulary';
import { addDeviceSuccess } from './addingState';
import { postDeviceFailure } from './deviceActions';
import { updateDevice } from './deviceOperations';
import type { NewDevice } from './knownUnit';
import { select } from './managedDeviceState';
import { openOverMap } from './openDevice';
import { registerUnit } from './registration';
import { getDeviceById } from './registrySelectors';

const refuse =
  (...words: string[]): AppThunk =>
  (dispatch) => {
    dispatch(postDeviceFailure(new Error(words.join(' '))));
  };

/** Whoever adds a motor finds in the registry's error why it wasn't taken. */
export const registerTrollingMotor =
  (motor: NewDevice): AppThunk =>
  (dispatch, getState) => {
    dispatch(
      getDeviceById(getState(), motor.local_id)
        ? refuse('register existed trolling motor', motor.local_id)
        : registerUnit(motor),
    );
  };

/** A newer motor, as its code and the phone's search have told of it. */
interface ScannedMotor {
  /** Its Bluetooth address as this phone sees it. */
  addressId: string;
  brand?: string;
  lang?: string;
  origin?: string;
  model: string;
  registrationContext?: string;
  /** By it the user's other phones know the motor. One that is connected later tells it then, as it does its version. */
  serialNumber?: string | undefined;
}

const motorOf = ({
  addressId,
  brand,
  lang,
  origin,
  model,
  registrationContext,
  serialNumber = '',
}: ScannedMotor): NewDevice => {
  const { os } = platform().device;
  return {
    local_id: randomUuid(),
    device_name: 'Dravel',
    connection_type: DEVICE_CONNECTION_TYPE_BLE,
    device_type_id: DEVICE_TYPE_QUESSA,
    device_software_version: '',
    serial_number: serialNumber,
    properties: {
      addressId: { android: '', ios: '', [os]: addressId },
      brand,
      device_language: lang,
      type: DEVICE_TROLLING_MOTOR_PROPERTY_TYPE,
      origin,
      model: `${isCaldrinApp() ? CALDRIN_BRAND : BRIVEL_BRAND}-${model}`,
      connection_flow_id: registrationContext,
      paired_mobile_devices: [],
      connectedDate: new Date(),
    },
  };
};

/** Registers a motor and shows it. The way back leads over the list of devices to the map. */
export const registerQuessaWithDeviceDetails =
  (details: ScannedMotor): AppThunk =>
  (dispatch) => {
    const motor = motorOf(details);
    dispatch(registerTrollingMotor(motor));
    dispatch(addDeviceSuccess());
    dispatch(select(motor.local_id));
    openOverMap('MyDevicesScreen', 'DevicePageScreen');
  };

/** Replaces a motor's record whole. */
export const updateTrollingMotor =
  (motor: NewDevice): AppThunk =>
  (dispatch, getState) => {
    const known = getDeviceById(getState(), motor.local_id);
    dispatch(
      known
        ? updateDevice({ ...motor, _id: motor._id ?? known._id })
        : refuse('can not found trolling motor', motor.local_id),
    );
  };

/** By which a motor's record knows this phone. */
export const getBLEAddressMappedPhoneId = () => platform().identity.uniqueId();

/** Each phone sees another address of a motor: this one's is kept beside the others, and never written over. */
export const pairTrollingMotor =
  (localId: string, address: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const phoneId = await getBLEAddressMappedPhoneId();
    const motor = getDeviceById(getState(), localId);
    if (!motor) {
      dispatch(refuse('can not found trolling motor', localId));
      return;
    }
    const { type, paired_mobile_devices: pairs = [] } = motor.properties;
    if (type !== DEVICE_TROLLING_MOTOR_PROPERTY_TYPE) {
      dispatch(refuse('wrong trolling motor', localId, 'type', String(type)));
    } else if (pairs.some(([phone]) => phone === phoneId)) {
      dispatch(refuse('trolling motor', localId, 'has paired with this phone', phoneId));
    } else {
      const paired_mobile_devices = [...pairs, [phoneId, address]] satisfies typeof pairs;
      dispatch(updateDevice({ ...motor, properties: { ...motor.properties, paired_mobile_devices } }));
    }
  };
