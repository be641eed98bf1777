import { type FontSource, loadAsync } from 'expo-font';

/** Font files by the names under which styles ask for them. */
export type FontFaces = Readonly<Record<string, FontSource>>;

/**
 * Makes the faces ready to draw with. A face that can't be loaded leaves its texts in the device's own: that is
 * no reason to keep anyone from the chart.
 */
export async function loadFonts(faces: FontFaces): Promise<void> {
  await Promise.allSettled(Object.entries(faces).map(([name, file]) => loadAsync(name, file)));
}
