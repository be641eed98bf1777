/** Icon only, or icon and label. Each number maps back to its name. */
export const ButtonStates = { small: 0, large: 1, 0: 'small', 1: 'large' } as const;
export type ButtonStates = 0 | 1;
