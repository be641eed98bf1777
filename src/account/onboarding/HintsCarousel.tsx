import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n/texts';
import { useSceneColors } from '../scene/sceneColors';
import type { ScreenForm } from '../screens/screenForm';
import { HintSlideView } from './HintSlideView';
import { HINT_SLIDES } from './hintSlides';
import { IS_LOW_WINDOW, OnBoardingBackground } from './OnBoardingBackground';
import { OnboardingButton } from './OnboardingButton';

interface Props {
  form: ScreenForm;
  /** The user is through the slides. */
  onHintsClose: () => void;
}

/** Leafs through what the application can do. */
export const HintsCarousel = ({ form, onHintsClose }: Props) => {
  const { width } = useWindowDimensions();
  const { ink } = useSceneColors('night');
  const pager = useRef<ScrollView>(null);
  const [active, setActive] = useState(0);
  const isLast = active === HINT_SLIDES.length - 1;
  const show = (index: number, animated: boolean) => pager.current?.scrollTo({ x: index * width, animated });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a device that is turned keeps its slide.
  useEffect(() => show(active, false), [width]);

  return (
    <OnBoardingBackground useImage useScrollView={form.isPhoneLandscape || IS_LOW_WINDOW}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setActive(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {HINT_SLIDES.map((slide) => (
          <HintSlideView key={slide.title} slide={slide} width={width} {...form} />
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <OnboardingButton
          text={t(isLast ? 'get_started' : 'next')}
          onPress={() => (isLast ? onHintsClose() : show(active + 1, true))}
        />
        <View style={styles.dots}>
          {HINT_SLIDES.map(({ title }, index) => (
            <View
              key={title}
              style={[styles.dot, { backgroundColor: ink }, index !== active && styles.inactive]}
            />
          ))}
        </View>
      </View>
    </OnBoardingBackground>
  );
};

const styles = StyleSheet.create({
  foot: { paddingHorizontal: 32 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 20 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  inactive: { opacity: 0.3 },
});
