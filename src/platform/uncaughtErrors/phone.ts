import type { OnUncaughtError } from './uncaughtErrors';

interface ErrorUtils {
  getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
  setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
}
declare const ErrorUtils: ErrorUtils;

export const onUncaughtError: OnUncaughtError = (listener) => {
  const before = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal = false) => {
    listener(error, isFatal);
    before(error, isFatal);
  });
};
