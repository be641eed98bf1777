/** How a button of a guide or a card looks. */
export const ButtonStyleType = {
  primary: 'primary',
  secondary: 'secondary',
  inverted: 'inverted',
} as const;
export type ButtonStyleType = (typeof ButtonStyleType)[keyof typeof ButtonStyleType];

export interface GuideButton {
  text: string;
  onPress?: () => void;
  style?: ButtonStyleType;
  disabled?: boolean;
}
