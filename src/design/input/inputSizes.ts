/** Sizes of the bare input, `GorlinInput`. */
export const InputSize = { ExtraSmall: 'extraSmall', Small: 'small' } as const;
export type InputSize = (typeof InputSize)[keyof typeof InputSize];

/** The smallest is as low as a finger still hits. */
export const INPUT_HEIGHTS: Readonly<Record<InputSize, number>> = { extraSmall: 44, small: 48 };

/** Heights of the full text field, `Input`, and of the dropdown. */
export const inputSizeMap = { small: 48, large: 64 } as const;
export type InputSizeType = keyof typeof inputSizeMap;
