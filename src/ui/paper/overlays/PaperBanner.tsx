import { useEffect, useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Banner } from 'react-native-paper';
import { SMALLEST_TARGET } from '@/design/touch/touchReach';
import { PaperText } from '../text/PaperText';
import { type ThemeProp, withTheme } from '../theme/withTheme';

type Action = (hide: () => void) => void;

export interface PaperBannerProps {
  description: string;
  imageSource?: ImageSourcePropType;
  firstActionLabel: string;
  secondActionLabel: string;
  /** Both get a function that hides the banner. It stays for as long as nobody calls that. */
  onFirstActionPress: Action;
  onSecondActionPress: Action;
  /** When it appears, in milliseconds after its screen. */
  showUp?: number;
  testID?: string;
}

const Picture = ({ source, color }: { source: ImageSourcePropType; color: string }) => (
  <Image source={source} resizeMode="contain" style={styles.picture} tintColor={color} />
);

/**
 * The material kit slides in only what it knew hidden before, and only moves out of sight what it hides: keyboards
 * and screen readers could still reach it there.
 */
type Stage = 'absent' | 'entering' | 'shown' | 'leaving';

/** A message with two answers, which slides in a moment after its screen opened. */
export const PaperBanner = withTheme(function PaperBanner({
  theme,
  description,
  imageSource,
  firstActionLabel,
  secondActionLabel,
  onFirstActionPress,
  onSecondActionPress,
  showUp = 1500,
  testID,
}: PaperBannerProps & ThemeProp) {
  const [stage, setStage] = useState<Stage>('absent');
  useEffect(() => {
    const timer = setTimeout(() => setStage('entering'), showUp);
    return () => clearTimeout(timer);
  }, [showUp]);

  if (stage === 'absent') return null;
  const hide = () => setStage('leaving');
  return (
    // Before the kit knows how high the banner is, it would leave a hole in its place.
    <View testID={testID} onLayout={() => setStage((last) => (last === 'entering' ? 'shown' : last))}>
      <Banner
        visible={stage === 'shown'}
        theme={theme}
        style={[styles.banner, { backgroundColor: theme.colors.background }]}
        onHideAnimationFinished={() => setStage((last) => (last === 'leaving' ? 'absent' : last))}
        actions={[
          { label: firstActionLabel, contentStyle: styles.action, onPress: () => onFirstActionPress(hide) },
          { label: secondActionLabel, contentStyle: styles.action, onPress: () => onSecondActionPress(hide) },
        ]}
      >
        <View style={styles.message}>
          {imageSource ? <Picture source={imageSource} color={theme.colors.accent} /> : null}
          <PaperText style={styles.text}>{description}</PaperText>
        </View>
      </Banner>
    </View>
  );
});

const styles = StyleSheet.create({
  banner: { paddingHorizontal: 10 },
  action: { minHeight: SMALLEST_TARGET },
  message: { flexDirection: 'row', alignItems: 'center' },
  picture: { width: 50, height: 50, marginRight: 10 },
  text: { flexShrink: 1, fontSize: 18 },
});
