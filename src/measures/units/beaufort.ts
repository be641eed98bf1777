/** Wind speed in m/s at which each force ends; from the last one on it blows force 12. */
const UPPER_LIMITS = [0.3, 1.5, 3.3, 5.5, 8, 10.8, 13.9, 17.2, 20.7, 24.5, 28.4, 32.6];

export const msToBeaufort = (speed?: number | null): number => {
  if (typeof speed !== 'number' || Number.isNaN(speed)) {
    return 1;
  }
  const force = UPPER_LIMITS.findIndex((limit) => speed < limit);
  return force < 0 ? UPPER_LIMITS.length : force;
};
