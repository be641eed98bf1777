const BYTES_IN_MB = 1024 * 1024;
const STEP = 100;

/** How much room a memory card needs for software of so many bytes, in MB. */
export const spaceRequiredToFitSoftware = (size: number) => Math.ceil(size / BYTES_IN_MB / STEP) * STEP;
