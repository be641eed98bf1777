/**
 * Holds the choices that the buttons accept as props. Each constant object shares its name with a
 * union type of its values, so the plain string 'fill' is accepted wherever `ButtonMode.Fill` is.
 */
export const ButtonColor = {
  BrandPrinciple: 'brand_principle',
  SystemPrinciple: 'system_principle',
  Neutral: 'neutral',
  UI1: 'ui1',
  UI1SubOn: 'ui1_sub_on',
  Negative: 'negative',
  Positive: 'positive',
  Inverted: 'inverted',
  Default: 'default',
} as const;
export type ButtonColor = (typeof ButtonColor)[keyof typeof ButtonColor];

export const ButtonMode = { Fill: 'fill', Outline: 'outline', Text: 'text' } as const;
export type ButtonMode = (typeof ButtonMode)[keyof typeof ButtonMode];

/**
 * These values are also the keys of the buttons' size tables, so a new or renamed size has to be
 * carried over there.
 */
export const ButtonSize = { Large: 'large', Medium: 'medium', Small: 'small' } as const;
export type ButtonSize = (typeof ButtonSize)[keyof typeof ButtonSize];

export const ButtonTextShape = { Rectangle: 'rectangle', Lozenge: 'lozenge' } as const;
export type ButtonTextShape = (typeof ButtonTextShape)[keyof typeof ButtonTextShape];

/**
 * Square doesn't mean sharp corners: it uses the theme's roundness.
 */
export const ButtonIconShape = { Square: 'square', Round: 'round' } as const;
export type ButtonIconShape = (typeof ButtonIconShape)[keyof typeof ButtonIconShape];

/** The corners of a lozenge and of a round icon button. */
export const ROUND_RADIUS = 100;
