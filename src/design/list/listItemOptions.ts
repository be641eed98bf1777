export const ListItemSize = { Small: 'small', Medium: 'medium', Large: 'large' } as const;
export type ListItemSize = (typeof ListItemSize)[keyof typeof ListItemSize];

/** What a selected row stands for, told by the colour of its bar. */
export type SelectedVariant = 'negative' | 'system' | 'warning' | 'info';
