import { isOtherSerialNumber } from '../device/detectedUnit';
import { deviceIn, requestDeviceDetailsCommand } from './unitQueries';
import { sendWebsocketCommandToMfd } from './unitSocket';

const numberIn = (reply: string) => {
  try {
    const told = deviceIn(JSON.parse(reply))?.SerialNumber;
    return typeof told === 'number' || typeof told === 'string' ? told : undefined;
  } catch {
    return undefined;
  }
};

/**
 * Finds out whether a unit still has the address that it had: its network may have given that to another one. Not all answer, and
 * whoever says nothing of itself is taken for the right one.
 */
export const whoAnswers = async (
  address: string,
  serialNumber: string | undefined,
  patience: number,
): Promise<'unit' | 'another' | 'nobody'> => {
  try {
    const reply = await sendWebsocketCommandToMfd(address, requestDeviceDetailsCommand, patience);
    return isOtherSerialNumber(numberIn(reply), serialNumber) ? 'another' : 'unit';
  } catch {
    return 'nobody';
  }
};
