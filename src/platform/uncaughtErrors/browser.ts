import type { OnUncaughtError } from './uncaughtErrors';

export const onUncaughtError: OnUncaughtError = (listener) => {
  window.addEventListener('error', (event) => listener(event.error ?? event.message, false));
  window.addEventListener('unhandledrejection', (event) => listener(event.reason, false));
};
