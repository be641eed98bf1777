import { StyleSheet } from 'react-native';
import { isDovrakApp } from '@/core/config/edition';
import { ButtonColor, ButtonTextShape, GorlinTextButton } from '@/design';
import { withPreventMultiClick } from '@/ui/paper';

interface Props {
  text: string;
  onPress: () => void;
}

/** The one way on from a step. */
export const OnboardingButton = withPreventMultiClick(function OnboardingButton({ text, onPress }: Props) {
  return (
    <GorlinTextButton
      text={text}
      shape={ButtonTextShape.Lozenge}
      color={isDovrakApp() ? ButtonColor.Positive : ButtonColor.BrandPrinciple}
      containerStyle={styles.button}
      onPress={onPress}
    />
  );
});

const styles = StyleSheet.create({
  button: { alignSelf: 'center', width: '100%', maxWidth: 320, marginTop: 16 },
});
