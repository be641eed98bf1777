/*
 * Wraps the native motor module as a bridge that runs operations by name and passes on its events,
 * or exports undefined where the build has no such module, so callers must check before use.
 */
import { DeviceEventEmitter, NativeEventEmitter, NativeModules, Platform } from 'react-native';
import type { MotorBridge } from './motorBridge';

/** It comes from the motors' maker: a build without it has none. */
const native = NativeModules.TrennicBleTrollingMotorBridge;

const events = () => (Platform.OS === 'ios' ? new NativeEventEmitter(native) : DeviceEventEmitter);

export const motorBridge: MotorBridge | undefined = native
  ? {
      call: async (operation, ...values) => native[operation](...values),
      hear: (event, listener) => {
        const heard = events().addListener(event, listener);
        // The caller has to run this to end the listening.
        return () => heard.remove();
      },
    }
  : undefined;
