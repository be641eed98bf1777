import { StyleSheet, View } from 'react-native';
import { ButtonColor, GorlinIconButton, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import type { SelectionOption } from '../editorOptions';
import type { ChoiceItem } from '../legs/pointTitles';

interface Props {
  items: readonly ChoiceItem[];
  selectedRoutePointName: string | undefined;
  onChooseSelection: (option: SelectionOption) => void;
}

/** Ways to a point besides the chart and the places. */
export const RouteChooseOptions = ({ items, selectedRoutePointName, onChooseSelection }: Props) => {
  const { UI1Pressed, BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={styles.row}>
      {items.map(({ label, icon, option, isEnabled }) => {
        const isSelected = option === selectedRoutePointName;
        return (
          <View key={option} style={[styles.item, isSelected && { backgroundColor: UI1Pressed.surface }]}>
            <GorlinIconButton
              iconName={icon}
              color={ButtonColor.UI1}
              label={t(label)}
              disabled={!isEnabled}
              onPress={() => onChooseSelection(option)}
            />
            {isSelected ? (
              <View style={[styles.bar, { backgroundColor: BrandPrincipleDefault.surface }]} />
            ) : null}
          </View>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', height: 108, paddingHorizontal: 16 },
  item: { width: 92, alignItems: 'center', paddingTop: 8 },
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 8 },
});
