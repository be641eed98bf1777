import { type ThemeProp, withTheme } from '../theme/withTheme';
import { PaperButton, type PaperButtonProps } from './PaperButton';

interface ColouredButtonProps
  extends Omit<PaperButtonProps, 'uppercase' | 'tintColor' | 'inverse' | 'style'> {
  round?: boolean;
}

interface Colours {
  ground: string;
  label: string;
}

const ColouredButton = ({
  ground,
  label,
  round,
  containerStyle,
  textStyle,
  ...button
}: ColouredButtonProps & ThemeProp & Colours) => (
  <PaperButton
    {...button}
    containerStyle={[{ backgroundColor: ground, padding: 5 }, containerStyle, round && { borderRadius: 100 }]}
    textStyle={[{ color: label }, textStyle]}
  />
);

export const PaperPrimaryButton = withTheme(function PaperPrimaryButton(
  props: ColouredButtonProps & ThemeProp,
) {
  const { transparent, universalBlue } = props.theme.colors;
  return <ColouredButton {...props} ground={transparent} label={universalBlue} />;
});

export const PaperSecondaryButton = withTheme(function PaperSecondaryButton(
  props: ColouredButtonProps & ThemeProp,
) {
  const { universalBlue, white } = props.theme.colors;
  return <ColouredButton {...props} ground={universalBlue} label={white} />;
});
