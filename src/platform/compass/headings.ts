/** In place of a true heading, while the variation isn't known. */
const UNKNOWN = -1;

/** Of the device's own top. Android tells a true heading just west of north as a negative number. */
export const headingOf = ({ trueHeading, magHeading }: { trueHeading: number; magHeading: number }) =>
  trueHeading === UNKNOWN ? magHeading : trueHeading;

/** Of the picture's upper edge. The picture is turned against the device by `turn` degrees, clockwise. */
export const onPicture = (heading: number, turn: number) => (heading + turn + 360) % 360;
