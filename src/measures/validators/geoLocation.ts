interface Motion {
  speed?: number | null;
  heading?: number | null;
  altitude?: number | null;
}

const notNegative = (value: number | null | undefined) => Math.max(0, value || 0);

/** Phones tell an unknown speed or heading as -1, null or not at all. */
export const transformAndValidateGeoLocation = <Reading extends Motion>(reading: Reading) => ({
  ...reading,
  speed: notNegative(reading.speed),
  heading: notNegative(reading.heading),
  altitude: notNegative(reading.altitude),
});
