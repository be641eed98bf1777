/*
 * Stacks a heading over a description, cuts each to a single line and leaves out whichever is
 * missing or empty. The block takes the width that its row leaves over, so long text is shortened
 * instead of pushing the header's buttons away.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { TitleText } from '../text/TitleText';
import { layoutSizes } from './headerSizes';

interface Props {
  title?: string;
  description?: string;
}

/** What the screen is about, in one line or two. */
export const GorlinTitle = ({ title, description }: Props) => (
  <View style={styles.block}>
    {title ? (
      <TitleText variant={TextVariant.Header1} numberOfLines={1}>
        {title}
      </TitleText>
    ) : null}
    {description ? (
      <GorlinText variant={TextVariant.Label1Regular} numberOfLines={1}>
        {description}
      </GorlinText>
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  block: { flex: 1, justifyContent: 'center', paddingLeft: layoutSizes.horizontalGap },
});
