import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinText } from '@/design';
import { t } from '@/i18n/texts';
import { useSceneColors } from '../scene/sceneColors';
import { type ScreenForm, textVariantFor, titleVariantFor } from '../screens/screenForm';
import type { HintSlide } from './hintSlides';

interface Props extends ScreenForm {
  slide: HintSlide;
  width: number;
}

/** One page of what the application can do, on the dark picture. */
export const HintSlideView = memo(function HintSlideView({ slide, width, ...form }: Props) {
  const { ink } = useSceneColors('night');
  const mark = { backgroundColor: ink };
  const { title, titleSuffix, itemList } = slide;
  return (
    <View style={{ width }}>
      <View style={styles.slide}>
        <GorlinText role="heading" variant={titleVariantFor(form)} color={ink}>
          {t(title, titleSuffix && { trip: t(titleSuffix) })}
        </GorlinText>
        <View style={[styles.line, mark]} />
        {itemList.map((item) => (
          <View key={item} style={styles.item}>
            <View style={[styles.dot, mark]} />
            <GorlinText variant={textVariantFor(form)} color={ink} style={styles.text}>
              {t(item)}
            </GorlinText>
          </View>
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  slide: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 32 },
  line: { width: 56, height: 3, marginVertical: 16, borderRadius: 2 },
  item: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  dot: { width: 8, height: 8, marginRight: 12, borderRadius: 4 },
  text: { flexShrink: 1 },
});
