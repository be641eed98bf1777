import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { createTurns } from '../inTurn';

/** Keeps the screen on, or lets the device decide again. */
export type KeepAwake = (isOn: boolean) => Promise<void>;

const TAG = 'user-setting';

const inTurn = createTurns();
// A browser refuses to release what nobody asked for, and to keep awake a page that is hidden: the next change of the
// application's state asks again.
const refused = () => {};

export const keepAwake: KeepAwake = (isOn) =>
  inTurn(async () => {
    // Android's side remembers that it was asked, but not for which window: one that was made anew would go dark.
    await deactivateKeepAwake(TAG).catch(refused);
    if (isOn) await activateKeepAwakeAsync(TAG).catch(refused);
  });
