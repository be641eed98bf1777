import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Keeps the screen on, or lets the device decide again. */
export type KeepAwake = (isOn: boolean) => Promise<void>;

const TAG = 'user-setting';

/** A browser refuses while its page is hidden; the next change of the application's state asks again. */
export const keepAwake: KeepAwake = async (isOn) => {
  await (isOn ? activateKeepAwakeAsync(TAG) : deactivateKeepAwake(TAG)).catch(() => {});
};
