import { StyleSheet, View } from 'react-native';
import { NATIVE_URLS } from '@/core/config';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinCheckbox, GorlinText, TextVariant } from '@/design';
import { TextLink } from '@/design/text/TextLink';
import { own } from './formFields';

const TERMS = `${NATIVE_URLS.BRIVEL_START}/mfdreg/registration-terms-conditions/`;

interface Props {
  hasAgreed: boolean;
  onPress: (hasAgreed: boolean) => void;
}

/** Nobody registers without agreeing to them. */
export const Terms = ({ hasAgreed, onPress }: Props) => (
  <View style={styles.terms}>
    <GorlinCheckbox
      value={hasAgreed}
      accessibilityLabel={`${own('i_agree_to_the')} ${own('terms_and_conditions')}`}
      onPress={onPress}
    />
    <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
      {own('i_agree_to_the')}{' '}
      <TextLink
        style={styles.link}
        onPress={() =>
          navigationUtils.navigate('WebViewScreen', { url: TERMS, title: own('terms_and_conditions') })
        }
      >
        {own('terms_and_conditions')}
      </TextLink>
      {' *'}
    </GorlinText>
  </View>
);

const styles = StyleSheet.create({
  terms: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
  link: { textDecorationLine: 'underline' },
});
