/** The two sizes of a header, by name and by height. */
export const HeaderSize = { small: 72, large: 96, 72: 'small', 96: 'large' } as const;

export const layoutSizes = {
  horizontalGap: 16,
  verticalGap: 20,
  iconSizeLarge: 32,
  iconSizeSmall: 24,
} as const;
