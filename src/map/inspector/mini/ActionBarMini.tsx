import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { checkIfOwnItem } from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonMode, ButtonSize, GorlinIconButton } from '@/design';
import { t } from '@/i18n/texts';
import { contentKindOf } from '../contentKind';
import { getMiniActions } from './miniActions';

/** Two words stand one above the other; longer texts have their own lines. */
const toButtonLabel = (text: string) => {
  const words = text.replace('\n', ' ').split(' ');
  return words.length === 2 ? words.join('\n') : text;
};

export const ActionBarMini = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  const isOwn = useSelector(checkIfOwnItem);
  return (
    <View style={styles.row}>
      {getMiniActions(contentKindOf(selectedItem), isOwn).map(({ label, icon, press }, index) => (
        <GorlinIconButton
          key={label}
          iconName={icon}
          size={ButtonSize.Medium}
          mode={index === 0 ? ButtonMode.Fill : ButtonMode.Outline}
          label={toButtonLabel(t(label))}
          accessibilityLabel={t(label).replace('\n', ' ')}
          onPress={() => dispatch(press)}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-evenly', marginTop: 16 },
});
