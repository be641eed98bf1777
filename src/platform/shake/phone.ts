import { requireNativeModule } from 'expo';
import type { OnShake } from './shake';

/** Written in `modules/shake`. */
const native = requireNativeModule<{
  addListener(event: 'shake', listener: () => void): { remove(): void };
}>('Shake');

export const onShake: OnShake = (listener) => {
  const heard = native.addListener('shake', listener);
  return () => heard.remove();
};
