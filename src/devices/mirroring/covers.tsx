/*
 * Draws two views that fill the place of the mirrored screen: one while the connection is being
 * made, one after it has failed. Both hand their content and one button to a shared layout, which
 * keeps the button below a scrolling area. They hold no state: the parent decides which cover is
 * shown and gets the press back through a callback.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinCircularProgress,
  GorlinCircularProgressSize,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';

interface CoverProps {
  children: ReactNode;
  button: string;
  onPress: () => void;
}

/** Stands where the unit's screen would. */
const Cover = ({ children, button, onPress }: CoverProps) => {
  // The inset is added to the fixed padding, so the button clears the system's bar at the bottom:
  // an inset of 34 gives 50, and none still leaves 16.
  const { bottom } = useSafeAreaInsets();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[styles.cover, { paddingBottom: bottom + 16, backgroundColor: surface }]}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      <GorlinButton text={button} mode={ButtonMode.Text} shape={ButtonTextShape.Lozenge} onPress={onPress} />
    </View>
  );
};

/** The unit's screen is on its way. */
export const MfdMirroringConnectingComponent = ({ onExit }: { onExit: () => void }) => (
  <Cover button={t('cancel')} onPress={onExit}>
    <GorlinCircularProgress
      loop
      size={GorlinCircularProgressSize.Medium}
      accessibilityLabel={t('mirroring_connecting_title')}
    />
    <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
      {t('mirroring_connecting_title')}
    </GorlinText>
  </Cover>
);

/**
 * The one way on from here is to retry, so whoever shows this cover has to offer the way out
 * elsewhere.
 */
export const MfdUnableToMirrorComponent = ({ onRetry }: { onRetry: () => void }) => {
  const { NegativeDefault } = useGorlinTheme().theme.gorlinChips;
  return (
    <Cover button={t('try_again')} onPress={onRetry}>
      <GorlinIcon name={GorlinIcons.Alert} size={40} color={NegativeDefault.surface} />
      <GorlinText role="heading" variant={TextVariant.Subtitle1Semibold} style={styles.text}>
        {t('unable_to_mirror_title')}
      </GorlinText>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
        {t('unable_to_mirror_message')}
      </GorlinText>
    </Cover>
  );
};

/**
 * The cover is laid absolutely over its parent, whose size it takes. In the content, flexGrow
 * centres a short text in the free height and still lets a longer one scroll.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingHorizontal: 16 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingVertical: 16 },
  text: { maxWidth: 480, textAlign: 'center' },
});
