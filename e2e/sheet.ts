import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Where the sheet begins. */
export const edge = async (page: Page) =>
  (await page.getByTestId('BottomSheetContainer/HANDLE').boundingBox())?.y ?? 0;
export const restingEdge = async (page: Page) => {
  let last = Number.NaN;
  const moved = async () => {
    const now = await edge(page);
    const distance = now - last;
    last = now;
    return distance;
  };
  await expect.poll(moved, { interval: 700 }).toBe(0);
  return last;
};
