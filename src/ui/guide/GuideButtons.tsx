/*
 * Turns the ways on from a guide into buttons, in a fixed order: the listed ones first, then
 * primary, secondary, tertiary and the link. Listed buttons choose their own look, while the named
 * ones get theirs from their role. hasButtons tells a screen beforehand whether anything would be
 * drawn.
 */
import { computeTestID } from '../testIds/computeTestID';
import { PrimaryButtons } from '../testIds/devices';
import { StyledButton, TextLink } from './buttonLooks';
import { ButtonStyleType, type GuideButton } from './guideButton';

/**
 * Has no style, as the role decides the look, and no disabled, which only the primary button adds.
 */
type NamedButton = Pick<GuideButton, 'text' | 'onPress'>;

/** The ways on from a guide. */
export interface GuideWays {
  /** One that isn't offered now may leave nothing in its place. */
  buttons?: readonly (GuideButton | false | null | undefined)[];
  primaryButton?: NamedButton & Pick<GuideButton, 'disabled'>;
  secondaryButton?: NamedButton;
  tertiaryButton?: NamedButton;
  /** A link, for what few need. */
  quaternaryButton?: NamedButton;
}

/**
 * Entries left out as false, null or undefined don't count: a list of [false, undefined] without
 * named buttons gives false, and the screen then leaves out the whole button area.
 */
export const hasButtons = ({ buttons = [], ...named }: GuideWays) =>
  [...buttons, named.primaryButton, named.secondaryButton, named.tertiaryButton, named.quaternaryButton].some(
    Boolean,
  );

export const GuideButtons = ({
  buttons = [],
  primaryButton,
  secondaryButton,
  tertiaryButton,
  quaternaryButton,
}: GuideWays) => (
  <>
    {buttons.map((button, place) =>
      // biome-ignore lint/suspicious/noArrayIndexKey: two buttons may say the same.
      button ? <StyledButton key={place} {...button} /> : null,
    )}
    {primaryButton ? (
      <StyledButton
        {...primaryButton}
        style={ButtonStyleType.primary}
        testID={computeTestID(PrimaryButtons.PRIMARY_BUTTON, primaryButton.text)}
      />
    ) : null}
    {secondaryButton ? (
      <StyledButton
        text={secondaryButton.text}
        onPress={secondaryButton.onPress}
        testID={PrimaryButtons.SECONDARY_BUTTON}
      />
    ) : null}
    {tertiaryButton ? (
      <StyledButton
        text={tertiaryButton.text}
        onPress={tertiaryButton.onPress}
        testID={PrimaryButtons.TERTIARY_BUTTON}
      />
    ) : null}
    {quaternaryButton ? <TextLink text={quaternaryButton.text} onPress={quaternaryButton.onPress} /> : null}
  </>
);
