import { type ReactNode, Suspense, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { GorlinHeader, SkeletonPlaceholderAnimation, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { getIsInternetReachable } from '../deviceState/connectivity';
import { ScreenBoundary, ScreenMessage } from './ScreenBoundary';

interface Navigation {
  canGoBack: () => boolean;
  goBack: () => void;
}

interface Props {
  children: ReactNode;
  navigation: Navigation;
  options?: { headerShown?: boolean };
}

/** Milliseconds after which somebody wants to know why nothing comes. */
const PATIENCE = 2000;

const ROWS = ['first', 'second', 'third', 'fourth', 'fifth'];

/** What most pages look like from afar. */
const Outline = () => (
  <View role="progressbar" aria-label={t('please_wait_a_moment')} style={styles.rows}>
    <SkeletonPlaceholderAnimation>
      {ROWS.map((row) => (
        <View key={row} style={styles.row}>
          <View style={styles.picture} />
          <View style={styles.texts}>
            <View style={styles.title} />
            <View style={styles.text} />
          </View>
        </View>
      ))}
    </SkeletonPlaceholderAnimation>
  </View>
);

/** Code comes over the internet, and on a slow line it takes its time: only without one there is a reason to give. */
export const Waiting = ({ goBack, drawsHeader }: { goBack?: () => void; drawsHeader?: boolean }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const isOnline = useSelector(getIsInternetReachable);
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return isLong && !isOnline ? (
    <ScreenMessage text={t('screen_on_its_way')} ways={goBack ? [{ text: t('back'), press: goBack }] : []} />
  ) : (
    <View style={[styles.page, { backgroundColor: surface }]}>
      {drawsHeader ? <GorlinHeader title=" " backAction={goBack} /> : null}
      <Outline />
    </View>
  );
};

/** Stands around every screen, while its code is loaded and when it fails. */
export const screenLayout = ({ children, navigation, options }: Props) => {
  const goBack = navigation.canGoBack() ? navigation.goBack : undefined;
  return (
    <ScreenBoundary goBack={goBack}>
      <Suspense fallback={<Waiting goBack={goBack} drawsHeader={options?.headerShown === false} />}>
        {children}
      </Suspense>
    </ScreenBoundary>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  rows: { width: '100%', maxWidth: 640, alignSelf: 'center', gap: 32, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  picture: { width: 48, height: 48, borderRadius: 8 },
  texts: { flex: 1, gap: 12 },
  title: { width: '60%', height: 16, borderRadius: 8 },
  text: { height: 12, borderRadius: 6 },
});
