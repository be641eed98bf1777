import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinDivider, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperProgress } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

// What the tabs of the weather screen are built of.

const useGround = () => ({ backgroundColor: useGorlinTheme().theme.gorlinChips.Background.surface });

const BlankScreen = ({ children }: { children?: ReactNode }) => (
  <View style={[styles.full, useGround()]}>{children}</View>
);

export const LoadingTab = ({ testID }: { testID: string }) => (
  <BlankScreen>
    <PaperProgress active indeterminate testID={testID} />
  </BlankScreen>
);

/** Nobody has a forecast, and none is on its way. */
export const NoWeather = () => (
  <BlankScreen>
    <View style={styles.middle}>
      <GorlinText variant={TextVariant.BodyRegular}>{t('no_weather_data')}</GorlinText>
    </View>
  </BlankScreen>
);

export const TabContent = ({ children }: { children: ReactNode }) => (
  <ScrollView style={useGround()} contentContainerStyle={styles.content}>
    {children}
  </ScrollView>
);

interface CardProps {
  testID?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const WeatherCard = ({ style, ...card }: CardProps) => {
  const { background, border } = useComposedTheme().colors;
  const colors = { backgroundColor: background, borderColor: border };
  return <View style={[styles.card, colors, style]} {...card} />;
};

/** A number in large, with what it counts beside it. */
export const LargeValue = ({
  value,
  unit,
  children,
}: {
  value: string | number;
  unit: string;
  children?: ReactNode;
}) => (
  <View style={styles.value}>
    <GorlinText variant={TextVariant.Display2}>{value}</GorlinText>
    <GorlinText variant={TextVariant.Subtitle1Regular}>{unit}</GorlinText>
    {children}
  </View>
);

interface FactProps {
  label: string;
  picture?: ReactNode;
  children: ReactNode;
}

/** One line of a summary: what it is at the left, how much at the right. */
export const Fact = ({ label, picture, children }: FactProps) => (
  <View style={styles.fact}>
    <GorlinText style={styles.side}>{label}</GorlinText>
    {picture}
    <View style={[styles.side, styles.right]}>{children}</View>
  </View>
);

interface DayProps {
  name: string;
  /** At the right of the name. */
  more?: ReactNode;
  testID: string;
  children: ReactNode;
}

/** What is forecast for a day, row by row. */
export const DaySection = ({ name, more, testID, children }: DayProps) => (
  <View testID={testID}>
    <View style={styles.day}>
      <GorlinText role="heading" variant={TextVariant.BodyBold} style={styles.dayName}>
        {name}
      </GorlinText>
      {more}
    </View>
    <WeatherCard style={styles.rows}>{children}</WeatherCard>
  </View>
);

export const ForecastRow = ({ children }: { children: ReactNode }) => (
  <>
    <View style={styles.row}>{children}</View>
    <GorlinDivider color={useGorlinTheme().theme.gorlinChips.Background.surface} />
  </>
);

const styles = StyleSheet.create({
  full: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingBottom: 16 },
  card: { marginHorizontal: 16, marginTop: 16, padding: 16, borderWidth: 1, borderRadius: 8 },
  value: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 8 },
  fact: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  side: { flex: 1 },
  right: { alignItems: 'flex-end' },
  day: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 24, marginHorizontal: 16 },
  dayName: { flexGrow: 1 },
  rows: { marginTop: 8, paddingVertical: 0, paddingHorizontal: 12, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 52, gap: 4 },
});
