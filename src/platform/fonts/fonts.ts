import { loadAsync } from 'expo-font';
import type { LoadFonts } from './faces';

/**
 * A face that can't be loaded leaves its texts in the device's own: that is no reason to keep anyone from the
 * chart.
 */
export const loadFonts: LoadFonts = async ({ text, icons }) => {
  const files = Object.entries({ ...text, ...icons });
  await Promise.allSettled(files.map(([name, file]) => loadAsync(name, file)));
};
