import { StyleSheet, View } from 'react-native';
import { GorlinDivider, GorlinText, TextVariant } from '@/design';

interface Props {
  label: string;
  value: string;
  dividerBelow?: boolean;
}

export const InspectorListItemSimple = ({ label, value, dividerBelow = false }: Props) => (
  <>
    <View style={styles.row}>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.side}>
        {label}
      </GorlinText>
      <GorlinText variant={TextVariant.Display6} style={[styles.side, styles.value]}>
        {value}
      </GorlinText>
    </View>
    {dividerBelow ? <GorlinDivider /> : null}
  </>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 18,
  },
  side: { maxWidth: '60%' },
  value: { marginLeft: 8, flexShrink: 1, textAlign: 'right' },
});
