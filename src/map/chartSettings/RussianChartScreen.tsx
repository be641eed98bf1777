/*
 * Shows a notice made of a heading, an introduction, a bulleted list of waters and one button that
 * leads back. The texts come from the translations by key, and no chart setting is read or changed
 * here. The navigation bar is set from inside the component because its look depends on the
 * current theme.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ButtonTextShape, GorlinButton, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getGorlinNavigationBar } from '@/ui/screens/navigationBar';

/**
 * Index 0 gives the key ending in 1 and index 12 the one ending in 13, so the translations have to
 * hold that unbroken range. Another water needs both its text and a greater length here.
 */
const WATERS = Array.from({ length: 13 }, (_, index) => `russian_chart_coverage_detail_${index + 1}`);

/** The waters of which there are no charts any more. */
const RussianChartScreen = () => {
  const navigation = useNavigation();
  const { theme } = useGorlinTheme();
  const { bottom, left, right } = useSafeAreaInsets();
  // A layout effect runs before the screen is painted, so the bar isn't first seen with other
  // options. It runs again when the theme changes.
  useLayoutEffect(() => {
    navigation.setOptions(getGorlinNavigationBar(theme, { closeButton: true }, navigation));
  }, [navigation, theme]);

  // The insets are added to the usual 16: a left inset of 44 gives a padding of 60.
  const margins = { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 16 };
  return (
    <View style={[styles.screen, margins, { backgroundColor: theme.gorlinChips.UI1Default.surface }]}>
      <View style={styles.column}>
        <GorlinText variant={TextVariant.Header1}>{t('russian_chart_coverage')}</GorlinText>
        <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
          <GorlinText variant={TextVariant.BodyRegular}>{t('russian_chart_coverage_detail')}</GorlinText>
          {WATERS.map((key) => (
            <View key={key} style={styles.row}>
              <View style={[styles.bullet, { backgroundColor: theme.gorlinChips.UI1Default.on }]} />
              <GorlinText variant={TextVariant.BodyRegular} style={styles.waters}>
                {i18n.lookUp(key)}
              </GorlinText>
            </View>
          ))}
        </ScrollView>
        <GorlinButton
          text={t('i_understand')}
          shape={ButtonTextShape.Lozenge}
          onPress={() => navigation.goBack()}
        />
      </View>
    </View>
  );
};
export default RussianChartScreen;

/**
 * The list takes the height that the heading and the button leave, so the button stays in view
 * while the waters scroll.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: 16 },
  column: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  list: { flex: 1, marginVertical: 16 },
  rows: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  // Level with the first line.
  bullet: { width: 5, height: 5, marginTop: 10, borderRadius: 3 },
  waters: { flex: 1 },
});
