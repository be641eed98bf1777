import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getPaperCard } from '@/chart/modes/overlayStyles';
import { t } from '@/i18n/texts';
import { PaperDivider, PaperProgress, PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

// What the tabs of the weather screen are built of.

const useGround = () => ({ backgroundColor: useComposedTheme().colors.backgroundDark });

/** Of a tab that has nothing to show. */
export const BlankScreen = ({ children }: { children?: ReactNode }) => (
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
      <PaperText style={styles.large}>{t('no_weather_data')}</PaperText>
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

export const WeatherCard = ({ style, ...card }: CardProps) => (
  <View style={[getPaperCard(useComposedTheme()), styles.card, style]} {...card} />
);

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
    <PaperText style={styles.number}>{value}</PaperText>
    <PaperText style={styles.large}>{unit}</PaperText>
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
    <PaperText style={styles.side}>{label}</PaperText>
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
      <PaperText role="heading" style={styles.dayName}>
        {name}
      </PaperText>
      {more}
    </View>
    <WeatherCard style={styles.rows}>{children}</WeatherCard>
  </View>
);

export const ForecastRow = ({ children }: { children: ReactNode }) => (
  <>
    <View style={styles.row}>{children}</View>
    <PaperDivider small />
  </>
);

const styles = StyleSheet.create({
  full: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingBottom: 16 },
  card: { padding: 16 },
  value: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 8 },
  number: { fontSize: 52 },
  large: { fontSize: 20 },
  fact: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  side: { flex: 1 },
  right: { alignItems: 'flex-end' },
  day: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 12, marginHorizontal: 16 },
  dayName: { flexGrow: 1, fontSize: 16, fontWeight: 'bold' },
  rows: { padding: 0, paddingHorizontal: 12, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 52, gap: 8 },
});
