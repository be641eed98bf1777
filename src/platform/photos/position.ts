import { load } from 'exifreader';

export const readPosition = (photo: Uint8Array) => {
  try {
    const { gps } = load(photo, { expanded: true });
    // A camera without a fix may write zeros over zeros.
    const { Latitude: latitude = Number.NaN, Longitude: longitude = Number.NaN } = gps ?? {};
    return Number.isFinite(latitude + longitude) ? { latitude, longitude } : undefined;
  } catch {
    // A file without any notes is an error to the reader.
    return undefined;
  }
};
