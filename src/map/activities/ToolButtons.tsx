import { StyleSheet, View } from 'react-native';
import { ButtonColor, GorlinIconButton, type GorlinIconButtonProps } from '@/design';
import { type TextKey, t } from '@/i18n/texts';

type Look = Pick<GorlinIconButtonProps, 'mode' | 'shape'>;

interface Tool {
  label: TextKey;
  icon: GorlinIconButtonProps['iconName'];
  testID: string;
  press: () => void;
}

/** The row of buttons at the top of a sheet. */
export const ToolButtons = ({ tools, testID, ...look }: { tools: Tool[]; testID: string } & Look) => (
  <View style={styles.row} testID={testID}>
    {tools.map(({ label, icon, testID: id, press }) => (
      <View key={id} style={styles.tool}>
        <GorlinIconButton
          {...look}
          color={ButtonColor.UI1}
          iconName={icon}
          label={t(label)}
          testID={id}
          onPress={press}
        />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  // Wider than what stands below: on a narrow phone the longest words need it.
  row: { flexDirection: 'row', marginHorizontal: -6, paddingTop: 12, paddingBottom: 8 },
  tool: { flex: 1, alignItems: 'center' },
});
