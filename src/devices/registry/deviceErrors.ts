import type { LocalProperties } from '../device/registeredDevice';

type DeviceErrors = NonNullable<LocalProperties['device_errors']>;

/** What a motor complains about now. What it no longer does goes into the history, with the time of that. */
export const withCleared = (
  { activeErrors = [], historyErrors = [] }: DeviceErrors = {},
  reported: readonly (number | string)[],
): DeviceErrors => {
  const date = new Date();
  const known = activeErrors.map(({ errorId }) => errorId);
  const fresh = reported.filter((errorId) => !known.includes(errorId));
  const [lasting, cleared] = [true, false].map((isReported) =>
    activeErrors.filter(({ errorId }) => reported.includes(errorId) === isReported),
  );
  return {
    activeErrors: [...fresh.map((errorId) => ({ errorId, date })), ...(lasting ?? [])],
    historyErrors: [...(cleared ?? []).map(({ errorId }) => ({ errorId, date })), ...historyErrors],
  };
};
