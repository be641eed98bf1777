import { type ReactNode, Suspense, useEffect, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { ScreenBoundary, ScreenMessage } from './ScreenBoundary';

interface Navigation {
  canGoBack: () => boolean;
  goBack: () => void;
}

/** Milliseconds after which somebody wants to know why nothing comes. */
const PATIENCE = 2000;

const Waiting = ({ goBack }: { goBack?: () => void }) => {
  const { gorlinChips } = useGorlinTheme().theme;
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return isLong ? (
    <ScreenMessage text={t('screen_on_its_way')} ways={goBack ? [{ text: t('back'), press: goBack }] : []} />
  ) : (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: gorlinChips.Background.surface }}>
      <ActivityIndicator color={gorlinChips.Background.on} />
    </View>
  );
};

/** Stands around every screen, while its code is loaded and when it fails. */
export const screenLayout = ({ children, navigation }: { children: ReactNode; navigation: Navigation }) => {
  const goBack = navigation.canGoBack() ? navigation.goBack : undefined;
  return (
    <ScreenBoundary goBack={goBack}>
      <Suspense fallback={<Waiting goBack={goBack} />}>{children}</Suspense>
    </ScreenBoundary>
  );
};
