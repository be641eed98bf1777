/** Lets a reading pass only when it differs enough from the last one that passed, the short way round. */
export const byMinimumChange = (
  minimumChange: number,
  onReading: (heading: number, accuracy: number) => void,
) => {
  let last: number | undefined;
  return (heading: number, accuracy: number) => {
    const turn = last === undefined ? 360 : Math.abs(((heading - last + 540) % 360) - 180);
    if (turn >= minimumChange) {
      last = heading;
      onReading(heading, accuracy);
    }
  };
};
