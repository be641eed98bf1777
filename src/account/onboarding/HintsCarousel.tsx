import { memo, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppIdentifierType, isBrandedApp, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { GorlinText } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { useSceneColors } from '../scene/sceneColors';
import { type ScreenForm, textVariantFor, titleVariantFor } from '../screens/screenForm';
import { IS_LOW_WINDOW, OnBoardingBackground, OnboardingButton } from './OnBoardingBackground';

interface HintSlide {
  title: TextKey;
  /** Fills `{{trip}}` in the title. */
  titleSuffix?: TextKey;
  itemList: readonly TextKey[];
}

/** What each edition's users set out for. */
const brandedContent = {
  [AppIdentifierType.Tovric]: 'boat_trip',
  [AppIdentifierType.Caldrin]: 'cruising_trip',
  [AppIdentifierType.Dovrak]: 'sailing_trip',
  [AppIdentifierType.Brivel]: 'fishing_trip',
} as const;

const commonSlides: readonly HintSlide[] = [
  {
    title: 'plan_next',
    titleSuffix: brandedContent[NATIVE_APP_IDENTIFIER],
    itemList: [
      'detailed_tovric_charts',
      'customisable_map',
      'nautical_weather_forecast',
      'points_of_interest',
      'waypoints_routes_track',
    ],
  },
];

/** The hardware brands begin with their devices. */
const slides: readonly HintSlide[] = [
  { title: 'take_full_advantage', itemList: ['get_access_guides', 'get_support_description'] },
  ...commonSlides,
];

const hintSlides = () => (isBrandedApp() ? slides : commonSlides);

interface SlideProps extends ScreenForm {
  slide: HintSlide;
  width: number;
}

/** One page of what the application can do, on the dark picture. */
const HintSlideView = memo(function HintSlideView({ slide, width, ...form }: SlideProps) {
  const { ink } = useSceneColors('night');
  const mark = { backgroundColor: ink };
  const { title, titleSuffix, itemList } = slide;
  return (
    <View style={{ width }}>
      <View style={slideStyles.slide}>
        <GorlinText role="heading" variant={titleVariantFor(form)} color={ink}>
          {t(title, titleSuffix && { trip: t(titleSuffix) })}
        </GorlinText>
        <View style={[slideStyles.line, mark]} />
        {itemList.map((item) => (
          <View key={item} style={slideStyles.item}>
            <View style={[slideStyles.dot, mark]} />
            <GorlinText variant={textVariantFor(form)} color={ink} style={slideStyles.text}>
              {t(item)}
            </GorlinText>
          </View>
        ))}
      </View>
    </View>
  );
});

const slideStyles = StyleSheet.create({
  slide: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 32 },
  line: { width: 56, height: 3, marginVertical: 16, borderRadius: 2 },
  item: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  dot: { width: 8, height: 8, marginRight: 12, borderRadius: 4 },
  text: { flexShrink: 1 },
});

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
  const [hints] = useState(hintSlides);
  const isLast = active === hints.length - 1;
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
        // A window that isn't laid out yet has no width.
        onScroll={({ nativeEvent }) => width && setActive(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {hints.map((slide) => (
          <HintSlideView key={slide.title} slide={slide} width={width} {...form} />
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <OnboardingButton
          text={t(isLast ? 'get_started' : 'next')}
          onPress={() => (isLast ? onHintsClose() : show(active + 1, true))}
        />
        <View style={styles.dots}>
          {hints.map(({ title }, index) => (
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
