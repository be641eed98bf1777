import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/app/texts';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  Input,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';

interface Props {
  textInputValue: string;
  placeholder: string;
  onTextChange: (text: string) => void;
  onBackPress: () => void;
}

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', alignItems: 'center', padding: 8, backgroundColor: UI1Default.surface },
    field: { flex: 1 },
  }),
);

export const OrvaneSearchBar = ({ textInputValue, placeholder, onTextChange, onBackPress }: Props) => {
  const styles = stylesOf(useGorlinTheme().theme);
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top + 8 }]}>
      <GorlinIconButton
        iconName={GorlinIcons.ChevronLeft}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('back')}
        onPress={onBackPress}
        testID="OrvaneSearch/SEARCH_INPUT_BACK"
      />
      <View style={styles.field}>
        <Input
          autoFocus
          autoCorrect={false}
          value={textInputValue}
          placeholder={placeholder}
          onChangeText={onTextChange}
          testID="OrvaneSearch/SEARCH_INPUT"
        />
      </View>
    </View>
  );
};
