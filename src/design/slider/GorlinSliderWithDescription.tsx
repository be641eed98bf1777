/*
 * Puts a title, an optional description and the value as text above a GorlinSlider, with an
 * optional text button below. The owner keeps the value and words it; this component only passes
 * it down and hands changes back as a plain number.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { ButtonColor, ButtonMode, ButtonTextShape } from '../buttons/buttonOptions';
import { GorlinButton } from '../buttons/GorlinTextButton';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { GorlinSlider, type GorlinSliderProps } from './GorlinSlider';
import { descriptionStyles as styles } from './sliderStyles';

interface Props
  extends Pick<GorlinSliderProps, 'min' | 'max' | 'step' | 'value' | 'startFromZero' | 'disabled'> {
  /**
   * Also the slider's accessible name.
   */
  title: string;
  description?: string;
  /**
   * Shown beside the title and read out as the slider's value text. If it is missing or empty, its
   * column is left out.
   */
  valueToDisplay?: string;
  onChange?: (value: number) => void;
  /** A text button below the slider, if both are given. */
  actionLabel?: string;
  secondaryActionHandler?: () => void;
}

/**
 * The memo compares props one by one, so an owner that creates its handlers on each render gets a
 * new render here too.
 */
export const GorlinSliderWithDescription = memo(function GorlinSliderWithDescription({
  title,
  description,
  valueToDisplay,
  onChange,
  actionLabel,
  secondaryActionHandler,
  ...slider
}: Props) {
  return (
    <View>
      <View style={styles.descriptionRow}>
        <View style={styles.texts}>
          <GorlinText variant={TextVariant.BodyRegular}>{title}</GorlinText>
          {description ? <GorlinText variant={TextVariant.Label1Regular}>{description}</GorlinText> : null}
        </View>
        {valueToDisplay ? (
          <View style={styles.value}>
            <GorlinText variant={TextVariant.Display6}>{valueToDisplay}</GorlinText>
          </View>
        ) : null}
      </View>
      <View style={styles.sliderRow}>
        <GorlinSlider
          {...slider}
          accessibilityLabel={title}
          aria-valuetext={valueToDisplay}
          onChange={([value]) => {
            // GorlinSlider reports a list with one value for each thumb: a step from 10 to 11
            // arrives as [11], and the owner gets 11.
            if (value !== undefined) onChange?.(value);
          }}
        />
      </View>
      {actionLabel && secondaryActionHandler ? (
        <View style={styles.actionRow}>
          <GorlinButton
            mode={ButtonMode.Text}
            color={ButtonColor.BrandPrinciple}
            shape={ButtonTextShape.Lozenge}
            text={actionLabel}
            onPress={secondaryActionHandler}
          />
        </View>
      ) : null}
    </View>
  );
});
