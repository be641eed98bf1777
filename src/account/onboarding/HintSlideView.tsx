import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/app/texts';
import { GorlinText } from '@/design';
import { type ScreenForm, textVariantFor, titleVariantFor } from '../screens/screenForm';
import type { HintSlide } from './hintSlides';

interface Props extends ScreenForm {
  slide: HintSlide;
  width: number;
}

const WHITE = '#FFFFFF';

/** One page of what the application can do, on the dark picture. */
export const HintSlideView = memo(function HintSlideView({ slide, width, ...form }: Props) {
  const { title, titleSuffix, itemList } = slide;
  return (
    <View style={{ width }}>
      <View style={styles.slide}>
        <GorlinText role="heading" variant={titleVariantFor(form)} color={WHITE}>
          {t(title, titleSuffix && { trip: t(titleSuffix) })}
        </GorlinText>
        <View style={styles.line} />
        {itemList.map((item) => (
          <View key={item} style={styles.item}>
            <View style={styles.dot} />
            <GorlinText variant={textVariantFor(form)} color={WHITE} style={styles.text}>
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
  line: { width: 56, height: 3, marginVertical: 16, borderRadius: 2, backgroundColor: WHITE },
  item: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  dot: { width: 8, height: 8, marginRight: 12, borderRadius: 4, backgroundColor: WHITE },
  text: { flexShrink: 1 },
});
